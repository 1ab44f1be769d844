#pragma once

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The promotion tab.
class PromotionPopup : public HeroFrame {
  CONTENT(PromotionPopup);

 public:
  void Initialize(Ref<HeroPopup> popup);
};

}  // namespace kestrune
