#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Template;

// The effects that every battle shares. The Add functions take them from the pool, and the caller places them. They
// return by themselves when they have played.
class VFXManager : public Component {
  CONTENT(VFXManager);

 public:
  // Null outside a battle.
  static VFXManager* Instance();

  FIELD(Ref<Template>, HealFx);
  FIELD(Ref<Template>, DieFx);
  FIELD(Ref<Template>, PortalFx);
  FIELD(Ref<Template>, SoulTrailFx);
  FIELD(Ref<Template>, SoulGainFx);
  FIELD(Ref<Template>, CoinGetFx);
  FIELD(Ref<Template>, MimicTrapFx);
  FIELD(Ref<Template>, StunFx);
  FIELD(Ref<Template>, DragonDieFx);
  FIELD(Ref<Template>, TeleportFx);
  FIELD(Ref<Template>, TargetMarkFx);

  Ref<Object> AddHealFx();
  Ref<Object> AddDieFx();
  Ref<Object> AddDragonDieFx();
  Ref<Object> AddSoulTrailFx();
  Ref<Object> AddSoulGainFx();
  Ref<Object> AddCoinGetFx();

  void OnStart() override;
};

}  // namespace kestrune
