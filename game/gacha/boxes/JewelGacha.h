#pragma once

#include <string>

#include "game/gacha/boxes/BoxGacha.h"

namespace kestrune {

// The result window of the jewel boxes.
class JewelGacha : public BoxGacha {
  CONTENT(JewelGacha);

 public:
  FIELD(Ref<class Image>, OneButtonIcon1);
  FIELD(Ref<class Image>, OneButtonIcon2);

  const BoxKind& Kind() const override { return BoxKind::Jewels(); }

  // The keys held against the keys needed, red when they are too few.
  static std::string KeyCountText(const BoxOffer& offer);
  static Ref<class Sprite> KeyIcon(int box);

 private:
  void ShowPrices(int box) override;
  void OnRefused() override { object->Hide(); }
  void CheckStoreDot() override;
  void GuideAfterExit() override;
};

}  // namespace kestrune
