#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/records/DishData.h"
#include "game/hud/HUD.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"

namespace kestrune {

bool StageManager::ShouldShowDishSelect() {
  const UserData& user = *Root::Instance()->UserData;
  // Nobody is asked while away: the floors of the tower follow one another all night.
  return !Root::Instance()->HUD->IsUnattended() && user.PlayerLevel >= ContentOpenLevel::Cook &&
         std::ranges::any_of(user.Dishes, [](int count) { return count > 0; });
}

void StageManager::UseDish(const DishData& dish) {
  usedDish = &dish;
  if (!Hero) return;
  Hero->ApplyPlayerBonusStat();
  StartRoutine(UseDishRoutine());
}

Routine StageManager::UseDishRoutine() {
  const Root& root = *Root::Instance();
  onUseDish = true;
  if (!IsPVP) {
    root.CamController->ZoomIn(0.7f);
    co_await Seconds{0.6f};
  }
  Hero->SkeletonAnim()->Set("idle_eat");
  Hero->SkeletonAnim()->Queue("idle", true);
  co_await Seconds{0.7f};
  ShowEffect(DishBuffPrefab, Hero->object->WorldPosition());
  Hero->AddBuffText(Localized(usedDish->DescrKey2, usedDish->Stat), Hero->object);
  co_await Seconds{0.5f};
  root.CamController->ZoomOut();
  root.HUD->ActivateDishUI(*usedDish);
  onUseDish = false;
}

}  // namespace kestrune
