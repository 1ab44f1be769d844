#include <cmath>

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/drops/DropCoin.h"
#include "game/battle/stage/drops/DropItemBox.h"
#include "game/battle/stage/drops/LandingItem.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/DropFarmingData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/state/UserData.h"

// What the controller drops on the field, and what each pickup pays.

namespace kestrune {

namespace {

constexpr int LongerReachText = 100004;
constexpr float SmallScale = 0.84f, ScatterRadius = 4, PowerUpSeconds = 8;

template <class Kind>
Ref<Kind> Take(Ref<Template> kind, Vec3 position, float scale) {
  return ShowEffect(kind, position, scale)->Get<Kind>();
}

// Also lists the pickup, so that a magnet finds it.
template <class Kind>
Ref<Kind> TakeListed(StageManager& stage, Ref<Template> kind, Vec3 position, float scale) {
  const Ref<Kind> item = Take<Kind>(kind, position, scale);
  stage.dropItems.push_back(item);
  return item;
}

template <class Kind>
Ref<Kind> TakeLanding(StageManager& stage, Ref<Template> kind, Vec3 position) {
  const Ref<Kind> item = TakeListed<Kind>(stage, kind, position, SmallScale);
  item->OnItemEarned = [item] { item->Payment().Run(); };
  return item;
}

Tween Scatter(const DropItem& item, float radius = ScatterRadius) {
  return Tween::Move(&item, item.object->WorldPosition() + Vec3(Random::InUnitCircle() * radius), 0.5f);
}

void SendToHero(DropItem& item) {
  const Ref<Player> hero = StageManager::Instance()->Hero;
  item.MoveToTarget(hero ? hero->object : nullptr);
}

void ScatterToHero(DropItem& item) {
  Scatter(item).OnDone(&item, [item = &item] { SendToHero(*item); });
}

// Drops a potion with `chances` chances in 99.
void RollPotion(StageManager& stage, Vec3 position, int chances) {
  if (Random::Range(1, 100) > chances) return;
  DropItem& potion = *stage.AddDropPotion();
  potion.object->SetWorldPosition(position);
  ScatterToHero(potion);
}

Action PowerUp(void (Player::*increase)(float), int text) {
  return [=] {
    (*StageManager::Instance()->Hero.*increase)(PowerUpSeconds);
    Root::Instance()->HUD->ActivateMessage(Localized(text), 200, false, 0.5f);
  };
}

}  // namespace

void StageManager::AddDropCoin(Vec3 position, double amount, bool isDungeonCoin) {
  if (Random::Range(0, 100) >= 70) return;
  DropCoin& coin = *TakeListed<DropCoin>(*this, DropCoinPrefab, position, 1);
  coin.DoDissaperAfterTime(10);
  coin.SetAmount(amount + std::floor(amount * Root::Instance()->GetTempleBonusGoldStat() / 100));
  coin.OnItemEarned = [stage = Ref<StageManager>(this), gold = coin.Amount, isDungeonCoin] {
    // Once the treasury has paid, its counter keeps the sum that was paid.
    if (!isDungeonCoin)
      Root::Instance()->AddGold(gold, Contents::DROP_COIN);
    else if (stage && stage->Result == Outcome::Open)
      Root::Instance()->HUD->StageUI->UpdateGoldEarning(gold);
  };
  coin.ActivateCollider(false);
  ScatterToHero(coin);
}

Ref<DropItem> StageManager::AddDropPotion() {
  const Ref<DropItem> potion = Take<DropItem>(DropPotionPrefab, {}, SmallScale);
  potion->OnItemEarned = {this, [this] { HealHero(); }};
  return potion;
}

void StageManager::AddDropItem(Vec3 position) {
  RollPotion(*this, position, 2);
  if (Random::Range(0, 10000) <= 100) AddDropBox(position, false);
}

void StageManager::AddFarmingItem(Vec3 position) {
  const Root& root = *Root::Instance();
  RollPotion(*this, position, 9);
  for (const DropFarmingData& row : root.GameData->TableDataDic<DropFarmingData>())
    if (row.tutorial < root.UserData->Tutorial && Random::Range(0, 100) < row.DropPercent)
      AddDropFarmingItem(position, row.ItemType)->SetAmount(Random::Between(1, std::max(row.Count, 1)));
}

Ref<DropFarmingItem> StageManager::AddDropFarmingItem(Vec3 position, Item itemType) {
  const Ref<DropFarmingItem> item = TakeLanding<DropFarmingItem>(*this, DropFarmingPrefab, position);
  item->SetType(itemType);
  item->SetAmount(1);
  Scatter(*item).OnDone(item.Get(), [item] { item->DropItem(); });
  return item;
}

Ref<DropItem> StageManager::AddDropFarmingItem(Item itemType) {
  const Ref<DropFarmingItem> item = TakeLanding<DropFarmingItem>(*this, DropFarmingPrefab, {});
  item->SetType(itemType);
  item->SetAmount(Random::Between(1, 3));
  return item;
}

Ref<DropItem> StageManager::AddDropIngredientItem(int id) {
  const Ref<DropIngredientItem> item = TakeLanding<DropIngredientItem>(*this, DropIngredientPrefab, {});
  item->SetIngredient(id);
  item->SetAmount(1);
  return item;
}

void StageManager::AddDropBox(Vec3 position, bool) {
  const Ref<DropItemBox> box = Take<DropItemBox>(DropItemBoxPrefab, position, 1);
  Scatter(*box, 1).OnDone(box.Get(), [box] { box->DropBox(); });
}

void StageManager::AddDungeonSpeedItem(Vec3 position) {
  DropItem& item = *TakeListed<DropItem>(*this, DungeonSpeedPrefab, position, 1);
  item.OnItemEarned = PowerUp(&Player::IncreaseSpeed, Texts::Faster);
  Scatter(item);
}

void StageManager::AddDungeonRangeItem(Vec3 position) {
  TakeListed<DropItem>(*this, DungeonRangePrefab, position, 1)->OnItemEarned =
      PowerUp(&Player::IncreaseRange, LongerReachText);
}

void StageManager::AddDungeonMagnetItem(Vec3 position) {
  const auto pullAll = [this] {
    // Goes over a copy, because pickups that arrive at once leave the list.
    for (const Ref<DropItem>& item : std::vector(dropItems))
      if (item && !item->Get<DungeonMagnetItem>()) SendToHero(*item);
  };
  TakeListed<DropItem>(*this, DungeonMagnetPrefab, position, 1)->OnItemEarned = {this, pullAll};
}

}  // namespace kestrune
