#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The attack effect of units that blow themselves up. It is shown twice: on the unit when it sets out to, where it is
// the burning fuse, and in the unit's place when it has.
class ExplosionEffect : public Component {
  CONTENT(ExplosionEffect);

 public:
  FIELD(Ref<Object>, Fuse);
  FIELD(Ref<Object>, Blast);

  void OnShow() override;
};

}  // namespace kestrune
