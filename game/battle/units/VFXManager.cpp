#include "game/battle/units/VFXManager.h"

#include "engine/scene/World.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(VFXManager);

VFXManager* VFXManager::Instance() {
  return World::Get().Find<VFXManager>(true).Get();
}

Ref<Object> VFXManager::AddHealFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddDieFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddDragonDieFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddPortalFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddSoulTrailFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddSoulGainFx() {
  PENDING();
  return {};
}
Ref<Object> VFXManager::AddCoinGetFx() {
  PENDING();
  return {};
}

}  // namespace kestrune
