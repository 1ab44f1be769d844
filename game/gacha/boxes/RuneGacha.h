#pragma once

#include "game/gacha/boxes/BoxGacha.h"

namespace kestrune {

// The result window of the rune boxes.
class RuneGacha : public BoxGacha {
  CONTENT(RuneGacha);

 public:
  FIELD(Ref<class Label>, Tear);

  const BoxKind& Kind() const override { return BoxKind::Runes(); }
  void Init() override;

  void OnCreate() override;

 private:
  void ChangeTear(int tears);
  void TrackPayment(int box, BoxButton button, bool fromCell) override;
  void ShowPrices(int box) override;
  void CheckStoreDot() override;
  void GuideAfterExit() override;
};

}  // namespace kestrune
