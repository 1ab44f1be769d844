#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The quests of the day and their points.
class DailyQuestPopup : public ContentWindow {
  CONTENT(DailyQuestPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();

 private:
  void Close() override;
};

}  // namespace kestrune
