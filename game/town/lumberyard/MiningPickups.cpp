#include "game/town/lumberyard/MiningPickups.h"

#include "engine/base/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"
#include "game/town/lumberyard/LumberHaul.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"

namespace kestrune {

REGISTER(MiningItem);
REGISTER(MiningBuff);
REGISTER(MiningAreaBuff);
REGISTER(MiningSpeedBuff);
REGISTER(MiningTimeBuff);

void MiningItem::Initialize(Ref<Lumberyard> newYard, int newCell) {
  FieldThing::Initialize(newYard, newCell);
  Sprite->Sprite = LumberHaul::IconOf(Cell().item);
  Image->Show();
}

void MiningItem::OnFrame() {
  if (!yard || !yard->IsPlaying()) return;
  if (IsNearPlayer()) return DoBuff();
  Image->SetShown(!IsFarFromPlayer());
}

void MiningItem::DoBuff() {
  const int count = Random::Between(1, 4) * (yard->IsBoostMode() ? 2 : 1);
  yard->Haul->Gather(Cell().item, count, count, object->WorldPosition(), yard->IsBoostMode());
  SFXManager::Instance()->PlaySFX("GetReward", 0.7f);
  Remove();
}

void MiningBuff::Initialize(Ref<Lumberyard> newYard, int newCell) {
  FieldThing::Initialize(newYard, newCell);
  Image->SetShown(!yard->IsBoostMode());
}

void MiningBuff::OnFrame() {
  if (!yard || !yard->IsPlaying()) return;
  Image->SetShown(!yard->IsBoostMode() && !IsFarFromPlayer());
  if (yard->IsBoostMode() || !IsNearPlayer()) return;
  const Ref<Object> effect = PoolManager::Instance()->GetObject(BuffFx, object->Parent());
  effect->SetWorldPosition(object->WorldPosition());
  PoolManager::Instance()->RestoreAfterTime(effect, 0.4f);
  SFXManager::Instance()->PlaySFX("StatUp", 0.7f);
  DoBuff();
  Remove();
}

void MiningAreaBuff::DoBuff() {
  yard->Player()->UpgradeArea();
}

void MiningSpeedBuff::DoBuff() {
  yard->Player()->UpgradeMoveSpeed();
}

void MiningTimeBuff::DoBuff() {
  yard->AddTime(10);
}

}  // namespace kestrune
