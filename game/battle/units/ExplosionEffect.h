#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The attack effect of units that blow themselves up. It is shown twice: first on the unit, as the burning fuse, and
// then in the unit's place, as the blast.
class ExplosionEffect : public Component {
  CONTENT(ExplosionEffect);

 public:
  FIELD(Ref<Object>, Fuse);
  FIELD(Ref<Object>, Blast);

  void OnShow() override;
};

}  // namespace kestrune
