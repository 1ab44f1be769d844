#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class HeroPopup;

// The class panel.
class PromotionInfo : public Component {
  CONTENT(PromotionInfo);

 public:
  OPTIONAL_FIELD(Ref<class Button>, ClassUpBtn);

  void Initialize(Ref<HeroPopup> popup);
};

}  // namespace kestrune
