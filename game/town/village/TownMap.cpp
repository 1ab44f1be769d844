/*
 * Wires the town's buttons and keeps its locks, dots, counters and timers in step with the
 * player's data. Initialize does the full setup once; later changes come in through RefreshTown,
 * which touches the map only while it is shown. Refresh covers neither the locks nor the boost
 * dots, so CheckLocked and CheckBoostNotices have to be called on their own when those may have
 * changed.
 */
#include "game/town/village/TownMap.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/places/SetOut.h"
#include "game/data/ContentOpenLevel.h"
#include "game/guild/GuildMemberAnimation.h"
#include "game/hud/Notices.h"
#include "game/rules/Opening.h"
#include "game/rules/TownTasks.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/town/TownClock.h"
#include "game/town/TownContent.h"
#include "game/town/Village.h"
#include "game/town/folk/TownMoveCharacter.h"
#include "game/town/village/VillageNPC.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(TownMap);

namespace {

constexpr int NoTicketText = 100010, NeedsDragonsText = 102027;

// Tells the player what is missing.
bool HasReached(Opening opening) {
  // An empty message means that nothing is missing.
  const std::string missing = opening.Message();
  if (!missing.empty()) Toast(missing);
  return missing.empty();
}

}  // namespace

TownMap* TownMap::Shown() {
  // A village can exist with its map hidden, so both are tested.
  const Village* village = Village::Instance();
  return village && village->TownMap->object->IsShown() ? village->TownMap.Get() : nullptr;
}

void TownMap::Initialize() {
  for (const Ref<GuildMemberAnimation>& figure : GuildMemberAnims) figure->SetCustomAttachment(figure->CustomSets);
  TownMoveCharacter::StartAll(*object);
  BindUIEventListener();
  CheckLocked();
  Refresh();
  ActivateContentTimer();
}

void TownMap::BindUIEventListener() {
  // Puts the same check in front of every handler: a press does nothing while MoveStageFromVillage
  // is set. The handlers are passed as plain function pointers, so their lambdas cannot capture
  // anything.
  const auto on = [this](const Ref<Button>& button, void (*press)()) {
    button->OnClick.Add(this, [press] {
      if (!Root::Instance()->MoveStageFromVillage) press();
    });
  };
  // The wrapper drops the bool that EnterLumberyard returns, since a handler has to return void.
  on(LumberyBtn, [] { EnterLumberyard(); });
  on(GuildBtn, [] { Root::Instance()->LoadVillage(true); });
  on(FarmBtn, [] {
    if (HasReached({Tutorial::Farm})) TownContent::Open().ActivateFarm();
  });
  on(TempleBtn, [] {
    if (HasReached({Tutorial::Temple})) TownContent::Open().ActivateTemple();
  });
  on(LabBtn, [] {
    if (HasReached({Tutorial::Lab})) TownContent::Open().ActivateLab();
  });
  on(DragonTripBtn, [] {
    if (IsBuildingLocked(NPC::DragonTrip)) return Toast(NeedsDragonsText);
    TownContent::Open().ActivateDragonTrip();
  });
  on(FishingBtn, [] {
    if (HasReached({.level = ContentOpenLevel::Fishing})) TownContent::Open().ActivateFishing();
  });
  on(RestaurantBtn, [] {
    if (HasReached({.level = ContentOpenLevel::Cook})) TownContent::Open().ActivateCook();
  });
}

void TownMap::CheckLocked() {
  object->ForEachInChildren<VillageNPC>([](VillageNPC& building) { building.CheckLocked(); });
}

void TownMap::Refresh() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  CheckAllNotice();
  LumberyTicket->SetText(FormatText("({0}/{1})", user.LumberyTicket, root.GetLumberyMaxTicket()));
  FishingTicket->SetText(FormatText("({0}/{1})", user.FishingTicket, root.GetFishingMaxTicket()));
  CookTicket->SetText(FormatText("({0}/{1})", user.CookTicket, root.GetCookMaxTicket()));
  // Must be read before SetShown changes it. Walking is restarted only on the change from hidden
  // to shown; otherwise each refresh would start it again for animals already on their way.
  const bool hadAnimals = Animal->IsShown();
  Animal->SetShown(!user.AnimalDatas.empty());
  // The animals stopped walking when they were hidden.
  if (!hadAnimals && Animal->IsShown()) TownMoveCharacter::StartAll(*Animal);
  // One plot with a Seed other than -1 is enough to show the crops; without plots they are hidden.
  FarmCrops->SetShown(std::ranges::any_of(user.FarmDatas, [](const FarmData& plot) { return plot.Seed != -1; }));
}

void TownMap::CheckAllNotice() {
  const Root& root = *Root::Instance();
  LumberyNotice->SetShown(TownTasks::InLumberyard(root));
  TempleNotice->SetShown(TownTasks::InTemple(root));
  LabNotice->SetShown(TownTasks::InLab(root));
  CookNotice->SetShown(TownTasks::InRestaurant(root));
  FishingNotice->SetShown(TownTasks::AtPond(root));
  // The lock check belongs to the harvest half alone; OnFarm is asked without it.
  FarmNotice->SetShown(TownTasks::OnFarm(root) || (!IsBuildingLocked(NPC::Farm) && root.CanHarvestFarm()));
  DragonTripNotice->SetShown(!IsBuildingLocked(NPC::DragonTrip) && TownTasks::ForTrips(root));
}

void TownMap::CheckBoostNotices() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  // One reading of the clock serves all four dots. The comparison is strict: with a boost time of
  // 100 the dot can appear from 101, not at 100.
  const std::int64_t now = TownClock::Now();
  // All parties but the farm's need a ticket, and the restaurant's also ingredients.
  LumberBoostNotice->SetShown(ToSeconds(user.LumberyBoostTime) < now && TownTasks::InLumberyard(root));
  FarmBoostNotice->SetShown(ToSeconds(user.FarmBoostTime) < now && !IsBuildingLocked(NPC::Farm));
  FishBoostNotice->SetShown(ToSeconds(user.FishingBoostTime) < now && TownTasks::AtPond(root));
  CookBoostNotice->SetShown(ToSeconds(user.CookBoostTime) < now && TownTasks::InRestaurant(root));
}

void TownMap::ActivateContentTimer() {
  FishingTimer->object->SetShown(!IsBuildingLocked(NPC::Fishing));
  CookTimer->object->SetShown(!IsBuildingLocked(NPC::Restaurant));
  // The three timers share one target, the next dungeon reset. It is handed over as a function,
  // which reads the user's data when called, not as a number fixed at this moment.
  for (const Ref<Countdown>& timer : {LumberyTimer, FishingTimer, CookTimer})
    timer->Run([] { return ToSeconds(Root::Instance()->UserData->NextDungeonResetTime); }, Countdown::Clock);
}

void RefreshTown() {
  CheckNotices({Notice::Town});
  if (TownMap* map = TownMap::Shown()) map->Refresh();
}

// True only when the load was started. MaySetOut comes before the ticket is taken, so a refusal
// there costs the player nothing.
bool EnterLumberyard() {
  Root& root = *Root::Instance();
  if (!MaySetOut()) return false;
  // Takes the ticket and tests for it in one call; false is treated as having none left.
  if (!root.AddLumberyTicket(-1)) {
    Toast(NoTicketText);
    return false;
  }
  // Comes after the spending, so that the counter and the dots already show the new number when
  // the load begins.
  RefreshTown();
  root.LoadLumbery();
  return true;
}

}  // namespace kestrune
