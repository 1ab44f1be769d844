#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The card of a fusion rune in the battle overlay.
class StageUIFusionRuneInfo : public ContentWindow {
  CONTENT(StageUIFusionRuneInfo);

 public:
  void Initialize(Ref<ContentUI> content, int runeID, int level);

 private:
  void Close() override;
};

}  // namespace kestrune
