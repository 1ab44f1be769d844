#include "game/town/fishing/CustomFisher.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/LineRenderer.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/SFXManager.h"
#include "game/growth/hero/Dresser.h"
#include "game/town/fishing/Fish.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingLine.h"

namespace kestrune {

REGISTER(CustomFisher);

namespace {

constexpr std::string_view RodTip = "rod_tip";
constexpr Vec2 LineLift{100, 50};
// In world units.
constexpr float CatchRadius = 0.5f, BoostCatchRadius = 1;
constexpr int FirstSweepingStep = 3;

}  // namespace

void CustomFisher::Initialize(Ref<FishingContent> newContent) {
  content = newContent;
  WaveEffect->object->Hide();
  shownPoints.clear();
  hookedFishes.clear();
  std::vector<CustomSetting> costumes = WornCostumes();
  std::erase_if(costumes, [](const CustomSetting& worn) { return worn.Type == CustomizeType::Weapon; });
  Dress(Anim, costumes);
  Anim->Set("fishing_idle", true);
}

void CustomFisher::PlayThenIdle(std::string_view animation) {
  Anim->Set(animation);
  Anim->Queue("fishing_idle", true);
}

Vec2 CustomFisher::PointInWorld(int index) const {
  return fishingLine->object->ToWorld() * bezierPoints.at(std::clamp(index, 0, int(bezierPoints.size()) - 1));
}

// The near end of the line follows the rod, the far end stays in the water.
void CustomFisher::OnLateFrame() {
  fishingLine->Points = shownPoints;
  if (shownPoints.empty()) return;
  const Vec2 tip = fishingLine->object->ToWorld().Inverse() * Anim->BonePlace(RodTip);
  const float last = float(std::max<std::size_t>(shownPoints.size() - 1, 1));
  for (float index = 0; Vec2 & point : fishingLine->Points) point += tip * (1 - index++ / last);
}

Routine CustomFisher::DrawBezierLine(Ref<Object> target) {
  PlayThenIdle("fishing_throw");
  SFXManager::Instance()->PlaySFX("FirstSwing", 0.7f);
  while (Anim->Current() == "fishing_throw") co_await NextFrame{};

  fishingLine->object->SetWorldPosition(Anim->BonePlace(RodTip));
  bezierPoints = CalculateBezierPoints(*fishingLine->object, *target, LineLift, Resolution);
  float elapsed = 0;
  for (std::size_t i = 0; i < bezierPoints.size(); ++i) {
    shownPoints.push_back(bezierPoints[i]);
    const float wait = Lerp(0.01f, 0.6f, elapsed * elapsed);
    elapsed += wait;
    co_await Seconds{wait};
  }
  WaveEffect->object->SetLocalScale(content->IsBoostMode() ? 1.4f : 1);
  WaveEffect->object->SetWorldPosition(BaitPosition());
  WaveEffect->object->Show();
  WaveEffect->Set("on_idle", true);
}

Routine CustomFisher::PullFishingLine(Ref<Fish> hooked) {
  Anim->Set("fishing_bite", true);
  WaveEffect->Set("idle", true);
  Hook(hooked);
  const int count = int(bezierPoints.size());
  // A line that runs out before the shore lands the fish at its last point.
  for (int step = 0; step < count; ++step) {
    const int point = count - 1 - step;
    hooked->object->SetWorldPosition(PointInWorld(point));
    if (step >= FirstSweepingStep) HookNeighbours();
    PlaceHookedFish(point);
    if (hooked->object->WorldPosition().y >= FrontLine->WorldPosition().y) break;
    WobbleLine(count - step);
    co_await Seconds{step <= 6 ? 0.1f : step <= 11 ? 0.05f : 0.02f};
  }
  Land();
}

void CustomFisher::Hook(Ref<Fish> fish) {
  fish->SetTakeBate(hookedFishes.empty());
  hookedFishes.push_back(fish);
  fish->object->MoveUnder(object->Parent());
  fish->object->SetSiblingIndex(object->SiblingIndex() + int(hookedFishes.size()));
  fish->object->SetLocalScale(1);
  SFXManager::Instance()->PlaySFX("Hit_Slime", 0.7f);
}

void CustomFisher::HookNeighbours() {
  const float radius = content->IsBoostMode() ? BoostCatchRadius : CatchRadius;
  const Vec2 position = hookedFishes.front()->object->WorldPosition();
  for (const Ref<Fish>& fish : content->ActiveFishes)
    if (!fish->IsTakeBait && Distance(fish->object->WorldPosition(), position) <= radius) Hook(fish);
}

void CustomFisher::PlaceHookedFish(int point) {
  const Vec2 way = (PointInWorld(point - 1) - PointInWorld(point)).Normalized();
  const float turn = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
  WaveEffect->object->SetWorldPosition(PointInWorld(point));
  for (int i = 0; i < int(hookedFishes.size()); ++i) {
    // The fish that were swept along trail farther out on the line.
    if (i > 0) hookedFishes[i]->object->SetWorldPosition(PointInWorld(point + 1 + i));
    hookedFishes[i]->object->SetLocalTurn(turn);
  }
}

void CustomFisher::WobbleLine(int count) {
  const double time = Time::Now() * 10;
  shownPoints.resize(count);
  for (int i = 0; i < count; ++i) {
    const double along = i * 0.1;
    const Vec2 noise{PerlinNoise(time, along) - 0.5f, PerlinNoise(along, time) - 0.5f};
    shownPoints[i] = bezierPoints[i] + noise * (noiseStrength * 0.5f);
  }
}

void CustomFisher::Land() {
  WaveEffect->object->Hide();
  shownPoints.clear();
  caughtTypes.clear();
  for (const Ref<Fish>& fish : std::exchange(hookedFishes, {})) {
    caughtTypes.push_back(fish->FishType);
    fish->SetToOriginPos();
  }
}

}  // namespace kestrune
