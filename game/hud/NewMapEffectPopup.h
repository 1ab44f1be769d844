#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct NewMapQuestData;

// Announces a new chapter. Its only way out is the next stage, which it loads by itself after a countdown.
class NewMapEffectPopup : public ContentWindow {
  CONTENT(NewMapEffectPopup);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Label>, LoadingText);
  FIELD(Ref<class Label>, StageText);
  FIELD(Ref<class Label>, StageName);
  FIELD(Ref<class Button>, NextStageBtn);
  FIELD(Ref<class Image>, Picture);

  void Initialize(Ref<ContentUI> content, const NewMapQuestData& data);
  void ActivateAnim(int number);

 private:
  Routine LoadNextStageAfterTime();
  void Close() override;
};

}  // namespace kestrune
