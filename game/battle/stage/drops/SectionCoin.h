#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class StageSection;

// A coin that lies on the road of a section until a hero touches it.
class SectionCoin : public Component {
  CONTENT(SectionCoin);

 public:
  FIELD(Ref<class Template>, UICoin);
  bool IsStartCoin = false;

  void Initialize(Ref<StageSection> owner) { section = owner; }
  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<StageSection> section;
};

}  // namespace kestrune
