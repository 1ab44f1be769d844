#include "game/battle/units/VFXManager.h"

#include "engine/scene/World.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Effects.h"

namespace kestrune {

REGISTER(VFXManager);

namespace {

Ref<Object> Take(Ref<Template> effect) {
  PoolManager& pool = *PoolManager::Instance();
  return pool.GetObject(effect, pool.object);
}

}  // namespace

VFXManager* VFXManager::Instance() {
  for (Component* made : World::Get().AllOf<VFXManager>())
    if (!made->GetLife().HasEnded()) return static_cast<VFXManager*>(made);
  return nullptr;
}

// Making the first object of each effect takes a good part of a frame, so it happens here, behind the loading screen.
void VFXManager::OnStart() {
  PoolManager* pool = PoolManager::Instance();
  if (!pool) return;
  for (const Ref<Template>& effect :
       {HealFx, DieFx, SoulTrailFx, SoulGainFx, CoinGetFx, MimicTrapFx, StunFx, DragonDieFx, TeleportFx, TargetMarkFx})
    pool->CreatePool(effect, 1);
}

Ref<Object> VFXManager::AddDieFx() {
  return PoolManager::Instance()->GetObject(DieFx, BattleObject());
}
Ref<Object> VFXManager::AddDragonDieFx() {
  return PoolManager::Instance()->GetObject(DragonDieFx, BattleObject());
}
Ref<Object> VFXManager::AddHealFx() {
  return Take(HealFx);
}
Ref<Object> VFXManager::AddSoulTrailFx() {
  return Take(SoulTrailFx);
}
Ref<Object> VFXManager::AddSoulGainFx() {
  return Take(SoulGainFx);
}
Ref<Object> VFXManager::AddCoinGetFx() {
  return Take(CoinGetFx);
}
}  // namespace kestrune
