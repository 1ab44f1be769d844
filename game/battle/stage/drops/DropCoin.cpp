#include "game/battle/stage/drops/DropCoin.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune {

REGISTER(DropCoin);

void DropCoin::SetAmount(double amount) {
  DropItem::SetAmount(amount);
  const bool isGold = Amount >= 2000, isSilver = Amount >= 1000;
  SetSprite(isGold ? "icon_coin" : isSilver ? "icon_coin_silver" : "icon_coin_bronze");
  object->SetLocalScale(isGold ? 1.5f : isSilver ? 1.2f : 1);
}

void DropCoin::SetSprite(std::string_view name) {
  Spr->Sprite = Sprite::Find(name);
}

void DropCoin::ActivateCollider(bool on) {
  Coll->SetEnabled(on);
}

void DropCoin::DoDissaperAfterTime(float seconds) {
  StopRoutine(dissapearRoutine);
  dissapearRoutine = StartRoutine(VanishAfter(seconds));
}

Routine DropCoin::VanishAfter(float seconds) {
  co_await Seconds{seconds};
  Remove();
}

void DropCoin::OnTriggerEnter(Collider& other) {
  const Player* hero = HeroOf(other);
  if (!hero) return;
  PoolManager::Instance()->RestoreAfterTime(ShowEffect(EarnFx, object->WorldPosition()), 1.1f);
  ActivateCollider(false);
  MoveToTarget(hero->object);
}

Routine DropCoin::MoveTargetRoutine(Ref<Object> target) {
  constexpr float PopDistance = 5, PopSpeed = 10, PopSeconds = 0.5f;
  StopRoutine(dissapearRoutine);
  const Vec3 start = object->WorldPosition();
  const Vec3 popPoint = target ? start + Direction(target->WorldPosition(), start) * PopDistance : start;
  for (float left = PopSeconds; left > 0; left -= Time::Delta()) {
    object->SetWorldPosition(MoveTowards(object->WorldPosition(), popPoint, PopSpeed * Time::Delta()));
    co_await NextFrame{};
  }
  co_await DropItem::MoveTargetRoutine(target);
}

}  // namespace kestrune
