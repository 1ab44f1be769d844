#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The training tab of the dragon window.
class DragonAbilityFrame : public Component {
  CONTENT(DragonAbilityFrame);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class DragonTraining>, DragonTraining);
  FIELD(Ref<class Button>, GetPieBtn);
  FIELD(Ref<Object>, GetPieDot);

  Ref<DragonPopup> dragonPopup;

  void Initialize(Ref<DragonPopup> popup);

  void OnCreate() override;
};

}  // namespace kestrune
