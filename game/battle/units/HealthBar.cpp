#include "game/battle/units/HealthBar.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/modes/WorldBoss.h"

namespace kestrune {

REGISTER(HealthBar);

void HealthBar::InitBar(Player& unit) {
  SetVisible(false);
  healthBarFill->Fill = 1;
  player = &unit;
  initialHP = unit.EntireHP;
}

void HealthBar::UpdateHealthBar(double HP) {
  healthBarFill->Fill = float(std::clamp(HP / initialHP, 0.0, 1.0));
  StopRoutine(healthBarLerpRoutine);
  if (healthBarFill->Fill == 0)
    SetVisible(false);
  else
    healthBarLerpRoutine = StartRoutine(Trail());
}

Routine HealthBar::Trail() {
  constexpr float CaughtUp = 0.005f;
  SetVisible(true);
  float& trail = healthBarLerpImage->Fill;
  while (std::abs(trail - healthBarFill->Fill) > CaughtUp) {
    trail = Lerp(trail, healthBarFill->Fill, Time::Delta() * lerpDelta);
    co_await NextFrame{};
  }
  if (StaysShown()) co_return;
  co_await Seconds{0.5f};
  SetVisible(false);
}

bool HealthBar::StaysShown() const {
  if (player->IsBoss) return true;
  if (!player->IsLocalPlayer) return false;
  const StageManager* stage = StageManager::Instance();
  return WorldBoss::Instance() || (stage && (stage->IsBossStage || stage->IsGuildDungeon || stage->IsGuildBoss));
}

void HealthBar::SetVisible(bool visible) {
  healthBarCanvas->Opacity = visible ? 1 : 0;
  SetEnabled(visible);
}

// The next user of the unit begins with a full bar.
void HealthBar::OnHide() {
  healthBarLerpImage->Fill = 1;
}

// It fills from the left, whichever way its unit looks.
void HealthBar::OnLateFrame() {
  if (!player) return;
  const Vec3 scale = object->LocalScale();
  if ((scale.x > 0) != player->LooksRight()) object->SetLocalScale({-scale.x, scale.y, scale.z});
}

}  // namespace kestrune
