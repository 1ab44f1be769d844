#include "game/battle/units/HealthBar.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/modes/worldboss/WorldBoss.h"

namespace kestrune {

REGISTER(HealthBar);

void HealthBar::InitBar(Player& unit) {
  StopRoutine(healthBarLerpRoutine);
  SetVisible(false);
  healthBarFill->Fill = healthBarLerpImage->Fill = 1;
  player = &unit;
}

void HealthBar::UpdateHealthBar(double HP) {
  healthBarFill->Fill = float(std::clamp(HP / player->EntireHP, 0.0, 1.0));
  StopRoutine(healthBarLerpRoutine);
  if (healthBarFill->Fill == 0)
    SetVisible(false);
  else
    healthBarLerpRoutine = StartRoutine(Trail());
}

Routine HealthBar::Trail() {
  constexpr float CaughtUp = 0.005f;
  SetVisible(true);
  // Each change of the fill starts this anew, so the bars of a crowd need not be read again in every frame.
  const float fill = healthBarFill->Fill, speed = lerpDelta;
  float& shown = healthBarLerpImage->Fill;
  for (float trail = shown; std::abs(trail - fill) > CaughtUp;) {
    shown = trail = Lerp(trail, fill, Time::Delta() * speed);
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
