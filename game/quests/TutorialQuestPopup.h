#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What opens at which stage, and its rewards.
class TutorialQuestPopup : public ContentWindow {
  CONTENT(TutorialQuestPopup);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, ItemPrefab);
  std::vector<Ref<class TutorialQuestItem>> Items;

  void Initialize(Ref<ContentUI> content);
  void InitTutorialQuestItem();
  // Claims every row that has been reached.
  void GetAllItem();

 private:
  void Close() override;
};

}  // namespace kestrune
