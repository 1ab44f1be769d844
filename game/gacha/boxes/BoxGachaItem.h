#pragma once

#include "game/gacha/GachaItem.h"

namespace kestrune {

// The result cell of a jewel or a rune. It shows name and grade when the box gave only this one.
class BoxGachaItem : public GachaItem {
  CONTENT(BoxGachaItem);

 public:
  FIELD(Ref<class Label>, NameText);
  FIELD(Ref<class Label>, GradeText);

  void Initialize(int grade, Ref<Sprite> sprite, int nameKey) override;
  void ShowOneItemUI(bool show);
};

}  // namespace kestrune
