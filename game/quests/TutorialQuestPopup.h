#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What opens at which stage, and its rewards.
class TutorialQuestPopup : public ContentWindow {
  CONTENT(TutorialQuestPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
