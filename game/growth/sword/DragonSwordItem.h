#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct DragonSwordDataContainer;

// A sword in the list. The first tap on an unlocked one claims it.
class DragonSwordItem : public Component {
  CONTENT(DragonSwordItem);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Label>, UnlockLevel);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, LockIcon);
  FIELD(Ref<Object>, Unlock);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<Object>, GetSwordObj);

  void Initialize(const DragonSwordDataContainer& sword);

  void OnCreate() override;

 private:
  void OnClick();
  void Claim();

  const DragonSwordDataContainer* data = nullptr;
};

}  // namespace kestrune
