#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The card of a sword rune in the battle overlay.
class StageUISwordRuneInfo : public ContentWindow {
  CONTENT(StageUISwordRuneInfo);

 public:
  void Initialize(Ref<ContentUI> content, int runeID);

 private:
  void Close() override;
};

}  // namespace kestrune
