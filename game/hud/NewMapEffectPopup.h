#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct NewMapQuestData;

// Announces a new chapter.
class NewMapEffectPopup : public ContentWindow {
  CONTENT(NewMapEffectPopup);

 public:
  void Initialize(Ref<ContentUI> content, const NewMapQuestData& data);

 private:
  void Close() override;
};

}  // namespace kestrune
