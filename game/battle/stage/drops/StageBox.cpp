#include "game/battle/stage/drops/StageBox.h"

#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/pools/PooledObject.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/drops/LandingItem.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"

namespace kestrune {

REGISTER(StageBox);

namespace {

// A thrown pickup, and which use of the pooled object it was: the object may be another pickup when this one lands.
struct Thrown {
  Ref<DropItem> item;
  std::uint32_t use;
};

std::uint32_t UseOf(const DropItem& item) {
  return item.Get<PooledObject>()->HandOut;
}

void Release(const Thrown& thrown) {
  // A magnet may have collected it.
  if (!thrown.item || !thrown.item->object->IsShown() || UseOf(*thrown.item) != thrown.use) return;
  if (const Ref<LandingItem> landing = thrown.item->Get<LandingItem>())
    landing->DropItem();
  else
    thrown.item->MoveToTarget(StageManager::Instance()->Hero->object);
}

}  // namespace

void SpawnMimicAt(Vec3 position) {
  StageManager& stage = *StageManager::Instance();
  stage.SpawnOneEnemy(stage.EnemyPrefab, CharacterId::Mimic, position)->SpawnAfterTime = false;
}

void StageBox::OnTriggerEnter(Collider& other) {
  if (isOpened || !HeroOf(other)) return;
  if (IsMimic)
    StartRoutine(MimicRoutine());
  else
    DropItems();
}

void StageBox::DropItemAfterTime(float seconds) {
  StartRoutine(OpenRoutine(seconds, GetRandomDropItem));
}

void StageBox::DropIngredientAfterTime(float seconds) {
  StartRoutine(OpenRoutine(seconds, GetRandomDropIngredient));
}

Ref<DropItem> StageBox::GetRandomDropItem(int index) {
  constexpr int PotionTurn = 3;
  StageManager& stage = *StageManager::Instance();
  if (index == PotionTurn) return stage.AddDropPotion();
  const int roll = Random::Range(0, 100);
  return stage.AddDropFarmingItem(roll < 20   ? Item::SkillTicket
                                  : roll < 40 ? Item::CoworkerTicket
                                  : roll < 50 ? Item::DragonTear
                                  : roll < 60 ? Item::RelicTicket
                                              : Item::Dia);
}

Ref<DropItem> StageBox::GetRandomDropIngredient(int) {
  return StageManager::Instance()->AddDropIngredientItem(Random::Range(0, 100) / 20);
}

Routine StageBox::OpenRoutine(float delay, Ref<DropItem> (*draw)(int index)) {
  constexpr int Throws = 5;
  if (std::exchange(isOpened, true)) co_return;
  if (delay > 0) co_await Seconds{delay};
  Skeleton& chest = *object->GetInChildren<Skeleton>();
  chest.Set("open");
  chest.Queue("idle", true);

  std::vector<Thrown> thrown;
  Tween jump;
  for (int index = 0; index < Throws; ++index) {
    const Ref<DropItem> item = draw(index);
    const Vec3 position = object->WorldPosition();
    item->object->SetWorldPosition(position);
    jump = Tween::Jump(item, position + Vec3(Random::InUnitCircle() * 6), 2.5f, 0.4f);
    thrown.push_back({item, UseOf(*item)});
    co_await Seconds{0.05f};
  }
  co_await jump;
  for (const Thrown& each : thrown) Release(each);
}

Routine StageBox::MimicRoutine() {
  isOpened = true;
  ShowEffect(MimicTrapEffect, object->WorldPosition());
  SpawnMimicAt(object->WorldPosition());
  co_await Seconds{0.5f};
  object->Destroy();
}

}  // namespace kestrune
