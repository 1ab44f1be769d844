/*
 * Visits the village and its buildings in a booted game. Most walks come in through Arrive, and
 * Show then presses a row of buttons, waits and takes the picture. Where buttons do not reach or
 * would take too long, the walks set saved values or call the windows directly, for instance to
 * end a dragon's trip.
 */
#include <sstream>

#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "game/town/farm/FarmAnimal.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmPasture.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/trips/Trips.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// The game is passed by reference and belongs to the walk, so that it outlives this routine. The
// five seconds let the village settle after its scene is in.
Routine Arrive(BootedGame& game) {
  co_await game.Play("ready-month");
  Root::Instance()->LoadVillage(false);
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await Seconds{5};
}

// Presses them one after the other, waits, and takes a picture.
Routine Show(Tour& tour, const char* picture, std::string buttons, float seconds = 0.6f) {
  // Names are split at blanks, so "FarmBtn FarmFields0" is two presses without a wait between
  // them. An empty string presses nothing and just waits for the picture. A missing button is
  // logged and the rest go on.
  std::istringstream names(buttons);
  for (std::string name; names >> name;)
    if (!Onlooker::Press(name)) Log::Error("There is no button {}", name);
  co_await Seconds{seconds};
  tour.Picture(picture);
}

}  // namespace

WALK(TownMap) {
  BootedGame game;
  co_await Arrive(game);
  co_await Show(tour, "arrival", "");
  for (const auto& [name, position] :
       {std::pair{"north", Vec2{0, 16.5f}}, {"south", {0, -12}}, {"coin ring", {-3.8f, -3.3f}}}) {
    Village::Instance()->player->WarpPos(position);
    co_await Show(tour, name, "", 1.3f);
  }
}

WALK(TownGuide) {
  BootedGame game;
  co_await game.Play("ready-month");
  Root& root = *Root::Instance();
  // Arrive is not used here: the tutorial's step and flag have to be set between the start of the
  // game and the loading of the village.
  SaveManager::SetValue(root.UserData->Tutorial, Tutorial::Farm, UserData::DataType::UserInfo);
  root.IsOnTutorial = true;
  root.LoadVillage(false);
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await Show(tour, "the building", "", 3);
  co_await Show(tour, "the plot", "FarmBtn", 1.2f);
  co_await Show(tour, "the seed", "FarmFields0", 1.2f);
  co_await Show(tour, "planting", "SeedBtns0", 1.2f);
}

WALK(TownFarm) {
  BootedGame game;
  co_await Arrive(game);
  co_await Show(tour, "seeds", "FarmBtn FarmFields0");
  // The first "UseBtn" sows field 0, which the line above has opened. Fields 1 and 2 follow, with
  // seeds 0 and 1.
  co_await Show(tour, "sowing",
                "UseBtn FarmFields1 SeedBtns0 UseBtn FarmFields2 SeedBtns1 UseBtn AnimalBtn AnimalBtn AnimalBtn", 0.3f);
  co_await Show(tour, "structure", "Structures0 LevelUpBtn", 3.2f);
  const Ref<FarmContent> farm = ContentUI::Instance().TownPopup->TownContent->Farm;
  farm->Initialize();
  co_await Show(tour, "plant", "FarmFields1");
  co_await Show(tour, "fertilisers", "AccelerateBtn");
  // Pressed through the list, which must hold an animal, since at throws on an empty one.
  farm->Pasture->AnimalList.at(0)->Button->Press();
  co_await Show(tour, "growing", "UseBtn", 4.2f);
  co_await Show(tour, "party", "BoostButton", 2);
  co_await Seconds{2.5f};
  co_await Show(tour, "harvest", "FarmFields0", 1.5f);
}

WALK(TownTemple) {
  BootedGame game;
  co_await Arrive(game);
  co_await Show(tour, "drawing", "TempleBtn ChangeStatBtn", 0.7f);
  co_await Show(tour, "cards", "ChainButton", 4);
  co_await Show(tour, "odds", "ProbabilityBtn");
}

WALK(TownLab) {
  BootedGame game;
  co_await Arrive(game);
  co_await Show(tour, "tree", "LabBtn");
  co_await Show(tour, "locked", "Items19");
  // "Items3" comes after the locked item, so that the upgrade below acts on an item that can be
  // researched.
  co_await Show(tour, "selected", "Items3");
  co_await Show(tour, "researching", "UpgradeBtn");
}

WALK(TownTrips) {
  BootedGame game;
  co_await Arrive(game);
  co_await Show(tour, "regions", "DragonTripBtn");
  Onlooker::Press("Regions1");
  TownContent::Open().DragonTrip->RegionInfoPopup->TripDragonItems.at(0)->Select->Press();
  co_await Show(tour, "chosen", "", 1.4f);
  co_await Show(tour, "under way", "StartBtn");
  TownContent::Open().ActivateDragonTrip();
  co_await Show(tour, "away", "");
  // The trip in region 1, the one started above, is ended by storing "0" as its time instead of
  // waiting for it. DragonIn may give no dragon, and then nothing is changed.
  if (TripDragon* dragon = Trips::DragonIn(1))
    SaveManager::SetValue(dragon->TripTime, "0", UserData::DataType::DragonTrip);
  co_await Show(tour, "back", "Regions1", 0.6f);
}

}  // namespace kestrune
