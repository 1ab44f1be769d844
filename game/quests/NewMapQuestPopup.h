#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The quests of the chapters.
class NewMapQuestPopup : public ContentWindow {
  CONTENT(NewMapQuestPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();

 private:
  void Close() override;
};

}  // namespace kestrune
