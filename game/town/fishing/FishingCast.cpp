
#include "engine/base/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PersistentPool.h"
#include "game/data/records/FishingData.h"
#include "game/data/records/ItemTableData.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/IconLayer.h"
#include "game/town/fishing/CustomFisher.h"
#include "game/town/fishing/Fish.h"
#include "game/town/fishing/FishingCatch.h"
#include "game/town/fishing/FishingContent.h"
#include "game/ui/Messages.h"

namespace kestrune {

// A cast from the throw to the reward window.

namespace {

constexpr int FewestRacers = 3;
constexpr Vec3 Above{0, 1};

}  // namespace

Routine FishingContent::Cast() {
  co_await Fisher->DrawBezierLine(FishingPoint->object);
  FishingPointer->object->Hide();
  AlertFishHasBait();
}

void FishingContent::AlertFishHasBait() {
  hasBait = true;
  std::vector<Ref<Fish>> others = ActiveFishes;
  const int count = int(others.size());
  for (int racers = IsBoostMode() ? std::max(count / 2, 1) : Random::Range(FewestRacers, count);
       racers > 0 && !others.empty(); --racers) {
    const auto chosen = others.begin() + Random::Range(0, int(others.size()));
    (*chosen)->TargetBait = Fisher->BaitPosition();
    (*chosen)->BaitMove = true;
    others.erase(chosen);
  }
}

void FishingContent::AlertFishWarn() {
  hasBait = false;
  for (const Ref<Fish>& fish : ActiveFishes) fish->BaitMove = false;
}

void FishingContent::SetTargetFish(Ref<Fish> fish) {
  AlertFishWarn();
  StartRoutine(PullFishingRod(fish));
}

Routine FishingContent::PullFishingRod(Ref<Fish> fish) {
  co_await Fisher->PullFishingLine(fish);
  const FishingCatch paid = FishingCatch::Grant(Fisher->CaughtTypes());
  Root::Instance()->SaveManger->Save();
  FocusFisher();
  co_await Seconds{0.5f};
  Fisher->PlayThenIdle("fishing_get");
  SFXManager::Instance()->PlaySFX("GetReward", 0.8f);
  co_await ShowCatch(paid);
  Init();
  fishing = false;
}

void FishingContent::FocusFisher() {
  if (IsBoostMode()) Party->BoostAnimObj->Hide();
  zoom.Kill();
  zoom = Tween::Sequence()
             .Append(Tween::Scale(Scenery, 1.4f, 0.5f))
             .Join(Tween::MoveAnchoredY(Scenery, -280, 0.5f))
             .Wait(4.8f)
             .Append(Tween::Scale(Scenery, 1, 0.3f))
             .Join(Tween::MoveAnchoredY(Scenery, 0, 0.5f))
             .Then(this, [this] {
               if (IsBoostMode()) Party->BoostAnimObj->Show();
             });
}

Routine FishingContent::ShowCatch(FishingCatch paid) {
  const int count = int(paid.rows.size());
  if (count == 0) co_return;
  // All flights take the same time, so the last one to start is the last to end.
  for (int i = 0; i + 1 < count; ++i) StartRoutine(ShowFish(paid.rows[i], i, count));
  co_await ShowFish(paid.rows.back(), count - 1, count);
  ShowRewards(paid.rewards);
}

// The fish's icon flies to the hut, and the icon of what it carried flies back.
Routine FishingContent::ShowFish(const FishingData* fish, int index, int count) {
  const float rise = float(index) * 0.8f;
  co_await FlyIcon(fish->Icon, Fisher->object, {float(index) * 0.5f + 3, rise + 2}, 2, 1, StructureBtn->object);
  co_await FlyIcon(RewardItemOf(*fish)->Icon, StructureBtn->object, {float(count) * -0.5f - 3, rise + 1}, 1.5f, 0.8f,
                   Fisher->object);
}

Routine FishingContent::FlyIcon(std::string_view sprite, Ref<Object> from, Vec2 hop, float height, float seconds,
                                Ref<Object> to) {
  const Ref<Object> icon = RewardLayer->Take(sprite, from->WorldPosition(), 1);
  ShowGetEffect(*from);
  co_await Tween::Jump(icon, from->WorldPosition() + Vec3(hop), height, seconds);
  co_await Seconds{0.6f};
  co_await Tween::Move(icon, to->WorldPosition() + Above, 0.8f).RealTime();
  ShowGetEffect(*to);
  IconLayer::Return(icon);
  co_await Seconds{0.1f};
}

void FishingContent::ShowGetEffect(const Object& over) {
  const Ref<Object> effect = PersistentPool::Instance()->GetObject(GetEffect, RewardLayer->object);
  effect->SetWorldPosition(over.WorldPosition() + Above);
  PersistentPool::Instance()->RestoreAfterTime(effect, 0.5f);
}

}  // namespace kestrune
