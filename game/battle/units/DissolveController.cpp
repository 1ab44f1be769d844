/*
 * Drives two things on a unit's own skeleton: the costumes it wears and the share of it that is
 * dissolved. Appear and Dissappear keep their routine in `dissolving`, so the later call replaces
 * the earlier one. Dissolve does the fading for them and for the transformation.
 */
#include "game/battle/units/DissolveController.h"

#include <algorithm>
#include <cmath>

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/rules/Dungeon.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DissolveController);

namespace {

constexpr float AppearSeconds = 1.5f, DisappearSeconds = 1.2f, PauseBeforeAI = 0.5f;

// Whether the battle starts the AI of its units by itself, later.
bool BattleHoldsAI() {
  const StageManager* stage = StageManager::Instance();
  if (stage && (stage->IsPVP || (stage->IsDungeon && Root::Instance()->DungeonIdx == Dungeon::Hall))) return true;
  return IsOpen(ContentUI::Instance().DishSelectPopup);
}

}  // namespace

Ref<Skeleton> DissolveController::Figure() const {
  return Get<Player>()->NormalAnim;
}

Dresser& DissolveController::Costumes() {
  // Another skeleton data means another figure, so the dresser is made anew and the costumes put
  // on the old one are dropped.
  if (const Ref<Skeleton> figure = Figure(); dressed != figure->Data) {
    dressed = figure->Data;
    equipSkin = Dresser(figure);
  }
  return equipSkin;
}

Routine DissolveController::Dissolve(Ref<Skeleton> figure, float from, float to, float seconds, bool vertical) {
  // Includes what lies over the figure, such as the shine of a sword.
  const auto set = [&](float share) {
    figure->object->ForEachInChildren<Skeleton>([&](Skeleton& layer) {
      layer.DissolveDownward = vertical;
      layer.Dissolve = share;
    });
  };
  // From 1 to 0 in 1.5 seconds, the share is 0.8 after 0.3 seconds. The last pass falls short of
  // the goal, so it is set once more after the loop; with 0 seconds the loop is skipped and
  // nothing is divided by 0.
  for (float elapsed = 0; elapsed < seconds; elapsed += Time::Delta()) {
    set(std::lerp(from, to, elapsed / seconds));
    co_await NextFrame{};
  }
  set(to);
}

void DissolveController::Appear() {
  StopRoutine(dissolving);
  dissolving = StartRoutine(AppearRoutine());
}

Routine DissolveController::AppearRoutine() {
  const Ref<Player> player = Get<Player>();
  player->StopAI();
  co_await Dissolve(Figure(), 1, 0, AppearSeconds);
  co_await Seconds{PauseBeforeAI};
  if (!BattleHoldsAI()) player->StartAI();
}

void DissolveController::Dissappear() {
  // Also drops an appearance still under way, and with it the start of the AI that waits at its
  // end.
  StopRoutine(dissolving);
  dissolving = StartRoutine(Dissolve(Figure(), 0, 1, DisappearSeconds));
}

Routine DissolveController::AppearWithTransformation(float dissolveTime) {
  return Dissolve(Figure(), 1, 0, dissolveTime, true);
}

}  // namespace kestrune
