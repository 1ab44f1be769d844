/*
 * Takes effects from the pool and puts them in place. ShowEffect and the first HangEffect only
 * fetch the object and pass it on to the variants that take a ready one. Those set position, turn
 * and scale each time, so nothing remains from an earlier use.
 */
#include "game/battle/units/Effects.h"

#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"

namespace kestrune {

Object* BattleObject() {
  const StageManager* stage = StageManager::Instance();
  return stage ? stage->object : PoolManager::Instance()->object;
}

Ref<Object> ShowEffect(Ref<Template> effect, Vec3 place, float scale) {
  return PlaceEffect(PoolManager::Instance()->GetObject(effect, BattleObject()), place, scale);
}

Ref<Object> HangEffect(Ref<Template> effect, Object* holder, Vec3 localPlace) {
  return HangEffect(PoolManager::Instance()->GetObject(effect, holder), holder, localPlace);
}

Ref<Object> PlaceEffect(Ref<Object> effect, Vec3 place, float scale) {
  effect->SetWorldPosition(place);
  effect->SetLocalTurn(0);
  effect->SetLocalScale(scale);
  return effect;
}

Ref<Object> HangEffect(Ref<Object> effect, Object* holder, Vec3 localPlace) {
  // The holder comes first, because the position, turn and scale below are relative to it.
  effect->PlaceUnder(holder);
  effect->SetLocalPosition(localPlace);
  effect->SetLocalTurn(0);
  effect->SetLocalScale(1);
  return effect;
}

}  // namespace kestrune
