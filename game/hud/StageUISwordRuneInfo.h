#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The card of a sword rune in the battle overlay.
class StageUISwordRuneInfo : public ContentWindow {
  CONTENT(StageUISwordRuneInfo);

 public:
  FIELD(Ref<class Label>, Grade);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Descr);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BG);

  void Initialize(Ref<ContentUI> content, int runeID);

 private:
  void Close() override;
};

}  // namespace kestrune
