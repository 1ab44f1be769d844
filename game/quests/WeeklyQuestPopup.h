#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The quests of the first seven days.
class WeeklyQuestPopup : public ContentWindow {
  CONTENT(WeeklyQuestPopup);

 public:
  // The costume that all of them give in the end.
  FIELD(int, CustomRewardID, -1);

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();

 private:
  void Close() override;
};

}  // namespace kestrune
