// The dots on the town's button: is there anything to do in one of its buildings?
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/notices/Dots.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TownTasks.h"
#include "game/town/village/TownMap.h"

namespace kestrune {

namespace {

bool HasTownTask(const Root& root) {
  using namespace TownTasks;
  return InLumberyard(root) || OnFarm(root) || InTemple(root) || InLab(root) || ForTrips(root) || AtPond(root) ||
         InRestaurant(root) || root.CanHarvestFarm();
}

}  // namespace

void HUD::CheckTownNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    const bool isOpen = !hud.TownButtonLock->IsShown();
    const bool isNew = PlayerFacts::IsNew(user, {"Farm", "Lab", "DragonTrip", "Lumbery", "Temple", "Fishing", "Cook"});
    ShowDots(*hud.VillageNewDot, isOpen && isNew, *hud.TownNotice, [&] { return isOpen && HasTownTask(root); });
    if (TownMap* map = TownMap::Shown()) map->CheckAllNotice();
  });
}

void HUD::CheckCanHarvest() {
  RefreshLater([](HUD& hud) {
    if (!hud.VillageNewDot->IsShown() && Root::Instance()->CanHarvestFarm()) hud.TownNotice->Show();
  });
}

}  // namespace kestrune
