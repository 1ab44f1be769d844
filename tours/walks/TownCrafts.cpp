/*
 * Each walk is a coroutine that plays one town craft as a player would and takes named pictures at
 * chosen moments. The game advances while a walk is suspended in co_await, so the waits between
 * presses decide what every picture shows. Three helpers carry the shared parts: a seeded start in
 * the town, raw touches for holds and drags, and the wait for the reward window. Where the outcome
 * depends on play, the walks wait for a condition; elsewhere they use fixed delays.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/growth/items/ItemGrid.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/TownContent.h"
#include "game/town/fishing/Fish.h"
#include "game/town/fishing/FishInfoPopup.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingGaugeBtn.h"
#include "game/town/fishing/FishingSpotInfoPopup.h"
#include "game/town/fishing/baits/Fisher.h"
#include "game/town/fishing/baits/FishingRoulette.h"
#include "game/town/fishing/baits/FishingSelectPopup.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/town/lumberyard/MiningObject.h"
#include "game/town/lumberyard/Worker.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/restaurant/CookDecompose.h"
#include "game/town/restaurant/CookInventory.h"
#include "game/town/restaurant/CookProbabilityPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/CraftsPlay.h"
#include "harness/RunningGame.h"
#include "harness/TowerPlay.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// The seed is set before the game starts, so random draws made during the start already follow it.
// Walks await this before they use TownMap::Shown().
Routine StartInTown() {
  Random::Seed(3);
  RunningGame::Start();
  CraftsPlay::Grow();
  co_await CraftsPlay::GoToTown();
}

// Takes a position in the UI camera's world space and converts it to screen coordinates for the
// input event. Each TouchDown needs a later TouchUp from the caller, or the finger stays down.
void TouchAt(InputEvent::Kind kind, Vec2 position) {
  Input::Add({.kind = kind, .position = Root::Instance()->UICam->WorldToScreen(position)});
}

// Waits for the window itself, however long the payout takes, then one more second so that the
// picture isn't taken at the moment it appears. If the window never shows, the walk doesn't get
// past this point.
Routine UntilRewards() {
  co_await Until{[] { return Root::Instance()->HUD->RewardWindow->object->IsShown(); }};
  co_await RealSeconds{1};
}

}  // namespace

WALK(TownLumberyard) {
  co_await StartInTown();
  TownMap::Shown()->LumberyBtn->Press();
  // Pressing the button doesn't give a yard at once, so the walk polls until the reference is set
  // and only then keeps it.
  co_await Until{[] { return bool(CraftsPlay::Yard()); }};
  const Ref<Lumberyard> yard = CraftsPlay::Yard();
  yard->GameTime = 6;
  co_await Until{[yard] { return yard->IsPlaying(); }};
  co_await Seconds{0.9f};
  tour.Picture("the start");
  // The touch starts 2 left of the view's centre and 5 off it in y, and the move adds 1 to both,
  // ending at an offset of (-1, -4).
  const Vec2 finger = Root::Instance()->UICam->View().Center() + Vec2{-2, -5};
  TouchAt(InputEvent::Kind::TouchDown, finger);
  // Puts the touch and the move in different frames, so the game sees a finger go down first and
  // then drag.
  co_await NextFrame{};
  TouchAt(InputEvent::Kind::TouchMove, finger + Vec2{1, 1});
  co_await Seconds{2};
  tour.Picture("felling");
  // Ends the hold before the next line needs the finger for a button.
  TouchAt(InputEvent::Kind::TouchUp, finger);
  co_await Finger::Press(yard->CloseBtn);
  tour.Picture("leave early");
  // Takes back the exit, so that the round goes on and the boost can be shown in it.
  co_await Finger::Press(yard->CancelExit, 0.1f);
  co_await Finger::Press(yard->Party->BoostButton, 1);
  CraftsPlay::Steer({-0.3f, -1});
  co_await Seconds{1.3f};
  tour.Picture("boost");
  co_await Seconds{2};
  tour.Picture("the shore");
  // Nothing in the walk ends the round after the exit was cancelled; it waits for play to stop by
  // itself.
  co_await Until{[yard] { return !yard->IsPlaying(); }};
  co_await Seconds{2};
  tour.Picture("time is up");
  co_await UntilRewards();
  tour.Picture("back in town");
}

WALK(TownFishing) {
  co_await StartInTown();
  TownMap::Shown()->FishingBtn->Press();
  // No wait follows the press, so the fishing content must be reachable as soon as Press returns.
  // The reference is used to the end of the walk, so the content has to live that long.
  FishingContent& pond = *TownContent::Open().Fishing;
  co_await Seconds{3};
  tour.Picture("the pond");
  // The position is read once, so the touch and the release land on the same spot with 0.6 seconds
  // of holding between them.
  const Vec2 button = pond.GaugeBtn->object->WorldPosition();
  TouchAt(InputEvent::Kind::TouchDown, button);
  co_await Seconds{0.6f};
  tour.Picture("aiming");
  TouchAt(InputEvent::Kind::TouchUp, button);
  // One fish with BaitMove set is enough. An empty list gives false, so the wait also covers the
  // time before there are fish.
  co_await Until{[&pond] { return std::ranges::any_of(pond.FishList, [](Ref<Fish> fish) { return fish->BaitMove; }); }};
  co_await Seconds{0.2f};
  tour.Picture("the race");
  co_await Until{
      [&pond] { return std::ranges::any_of(pond.FishList, [](Ref<Fish> fish) { return fish->IsTakeBait; }); }};
  co_await Seconds{0.7f};
  tour.Picture("reeling");
  co_await Seconds{2};
  tour.Picture("the catch");
  co_await UntilRewards();
  tour.Picture("paid");
  // Clears the reward window away before the finger goes on to the pond's own buttons.
  Root::Instance()->HUD->RewardWindow->object->Hide();
  co_await Finger::Press(pond.Party->BoostButton, 1.5f);
  tour.Picture("party");
  co_await Finger::Press(pond.FishInfoBtn);
  tour.Picture("fish book");
  co_await Finger::Press(pond.FishInfo->CloseBtn);
  co_await Finger::Press(pond.StructureBtn);
  tour.Picture("the spot");
  co_await Finger::Press(pond.Popup->LevelUpBtn);
  tour.Picture("upgrading");
}

WALK(TownRestaurant) {
  co_await StartInTown();
  UserData& user = *Root::Instance()->UserData;
  // The level, ingredients and dishes are written before the restaurant opens, so the kitchen
  // finds them in place from its first moment.
  user.CookLevel = 12;
  user.Ingredients = {200, 35, 12, 14, 60};
  // The highest index is 26, so the list must already hold at least 27 entries; at() doesn't
  // extend it.
  for (const int dish : {0, 3, 7, 13, 20, 26}) user.Dishes.at(dish) = 2;
  TownMap::Shown()->RestaurantBtn->Press();
  CookContent& kitchen = *TownContent::Open().Cook;
  co_await Seconds{2.5f};
  tour.Picture("the kitchen");
  co_await Finger::Press(kitchen.CookBtn, 0.65f);
  tour.Picture("into the pot");
  co_await Seconds{2.2f};
  tour.Picture("served");
  co_await Finger::Press(kitchen.CloseAnimButton);
  co_await Finger::Press(kitchen.Party->BoostButton, 1);
  // The second cooking is pictured on a shorter schedule: 0.4 and 1.8 make 2.2 seconds, against
  // 0.65 and 2.2, or 2.85, for the first.
  co_await Finger::Press(kitchen.CookBtn, 0.4f);
  tour.Picture("party");
  co_await Seconds{1.8f};
  tour.Picture("served in the party");
  co_await Finger::Press(kitchen.CloseAnimButton, 1.2f);
  co_await Finger::Press(kitchen.ProbabilityBtn);
  tour.Picture("odds");
  co_await Finger::Press(kitchen.ProbabilityPopup->CloseBtn);
  co_await Finger::Press(kitchen.InventoryBtn);
  co_await Finger::Press(kitchen.Inventory->Scroll->VisibleCells().at(1));
  tour.Picture("dishes");
  co_await Finger::Press(kitchen.Inventory->DecomposeBtn);
  // Cell 7 needs at least eight visible cells. These picks come between two buttons of the same
  // name: the inventory's leads here, and the one in Decompose carries out the choice.
  for (const int cell : {3, 4, 7}) co_await Finger::Press(kitchen.Decompose->Scroll->VisibleCells().at(cell), 0.1f);
  tour.Picture("chosen to take apart");
  co_await Finger::Press(kitchen.Decompose->DecomposeBtn);
  co_await UntilRewards();
  tour.Picture("ingredients again");
}

// Shows the dish popup on two ways into a fight, the tower and the world boss. It starts from a
// prepared save instead of the seeded town, and sets the dishes through SaveManager as Cook data
// instead of writing to the list.
WALK(TownDishBeforeAFight) {
  BootedGame game;
  co_await game.Play("ready-month");
  for (const int dish : {0, 3, 7, 8, 13, 22, 29})
    SaveManager::SetListIdx(Root::Instance()->UserData->Dishes, dish, 2, UserData::DataType::Cook);
  co_await TowerPlay::OpenLobby();
  TowerPlay::PressStart();
  // The same reference serves both fights, so the ContentUI must survive the load of the world
  // boss.
  ContentUI& content = ContentUI::Instance();
  co_await Until{[&content] { return IsOpen(content.DishSelectPopup); }};
  co_await RealSeconds{0.5f};
  co_await Finger::Press(content.DishSelectPopup->RecommendList->VisibleCells().at(0));
  tour.Picture("the choice");
  co_await Finger::Press(content.DishSelectPopup->StartBtn, 2);
  tour.Picture("eaten");
  co_await Seconds{4};
  tour.Picture("in the tower");

  Root::Instance()->LoadWorldBoss();
  co_await Until{[&content] { return IsOpen(content.DishSelectPopup); }};
  co_await RealSeconds{0.5f};
  // Takes the second recommended dish, where the tower took the first.
  co_await Finger::Press(content.DishSelectPopup->RecommendList->VisibleCells().at(1));
  co_await Finger::Press(content.DishSelectPopup->StartBtn, 3);
  tour.Picture("against the world boss");
}

// The game itself offers neither.
WALK(TownWorkerAndBaits) {
  RunningGame::Start()->LoadLumbery();
  // The yard is tested first because it may still be null while loading; the call to IsPlaying
  // relies on that order.
  co_await Until{[] { return CraftsPlay::Yard() && CraftsPlay::Yard()->IsPlaying(); }};
  const MiningField& field = *CraftsPlay::Yard()->Field;
  const Ref<MiningObject> target = field.ThingAt(field.Layout.Index(32, 3))->Get<MiningObject>();
  const auto worker = Template::Find("Town/Lumberyard/Worker")->Make<Worker>(field.object);
  // Places the worker one unit from the target along x, so it starts beside the object and not on
  // top of it.
  worker->object->SetWorldPosition(target->object->WorldPosition() - Vec3{1, 0});
  worker->Init({});
  // The target is set before Work is called, with a second between them for the worker to be on
  // screen before it starts.
  worker->SetTarget(target);
  co_await Seconds{1};
  worker->Work();
  co_await Until{[target] { return target->IsDead(); }};
  tour.Picture("a worker");

  const auto popup =
      Template::Find("Town/Fishing/Baits")->Make<FishingSelectPopup>(Root::Instance()->HUD->HUDObj.Get());
  const Ref<Fisher> fisher = popup->object->GetInChildren<Fisher>();
  const Ref<FishingRoulette> roulette = popup->object->GetInChildren<FishingRoulette>();
  popup->object->Show();
  // The counter is raised only in the second use, so both lists get the same index: DragonFruit 0,
  // DragonPie 1, DragonCrops 2. Raising it a line earlier would shift the roulette by one.
  for (int i = 0; const Item bait : {Item::DragonFruit, Item::DragonPie, Item::DragonCrops}) {
    popup->FishingBaits.at(i)->Initialize(popup, int(bait), i);
    roulette->Items.at(i++)->Initialize("icon_fish_2", 5);
  }
  // The popup and the roulette are handed the fisher before its own Initialize runs; the line to
  // the hook is drawn last, once all three are set up.
  popup->Initialize({}, fisher);
  roulette->Initialize({}, 0, fisher);
  fisher->Initialize({}, 0);
  fisher->DrawBezierLine(popup->object->Find("Hook"), {});
  co_await Seconds{0.8f};
  tour.Picture("baits");
}

}  // namespace kestrune
