#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The card of a fusion rune in the battle overlay.
class StageUIFusionRuneInfo : public ContentWindow {
  CONTENT(StageUIFusionRuneInfo);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Descr);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BG);

  void Initialize(Ref<ContentUI> content, int runeID, int level);

 private:
  void Close() override;
};

}  // namespace kestrune
