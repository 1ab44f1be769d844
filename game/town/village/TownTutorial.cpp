/*
 * Leads the player through one tutorial step in two stages: a hand on the building's map button,
 * then hands on the buttons inside. GuideFor turns the step into a building and a list of lookups,
 * and TownTutorial plays them. The second stage starts from the callback of the first, and
 * IsOnTutorial is cleared only by the callback of the second.
 */
#include "game/town/village/TownTutorial.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/UserData.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/SeedPopup.h"
#include "game/town/lab/LabContent.h"
#include "game/town/lab/LabItem.h"
#include "game/town/temple/TempleContent.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/DragonTripRegion.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

// A null building means that the step has no guide here. The steps may be empty, as for the
// lumberyard, where the building is all there is to point at.
struct Guide {
  Ref<Button> building;
  std::vector<UIGuideTutorial::Target> steps;
};

// A button that is not to be seen when its turn comes is passed over.
UIGuideTutorial::Target Step(Ref<Button> (*find)(const TownContent&)) {
  // Captures the way to the button, not the button itself, so the search runs whenever the step is
  // asked for. List items that appear after the guide was built can then still be found.
  return [find] {
    const Ref<Button> button = find(*ContentUI::Instance().TownPopup->TownContent);
    return button && button->object->IsShownInTree() ? button : nullptr;
  };
}

Ref<Button> FirstTripDragon(const TownContent& town) {
  const auto& items = town.DragonTrip->RegionInfoPopup->TripDragonItems;
  // The list can be empty; null makes Step pass over this one.
  return items.empty() ? nullptr : items.front()->Select;
}

Guide GuideFor(Tutorial step, const TownMap& map) {
  using Town = const TownContent&;
  switch (step) {
    case Tutorial::DragonTrip:
      return {map.DragonTripBtn,
              {Step([](Town town) { return town.DragonTrip->Regions.at(0)->Button; }), Step(FirstTripDragon),
               Step([](Town town) { return town.DragonTrip->RegionInfoPopup->StartBtn; })}};
    case Tutorial::Lumbery: return {map.LumberyBtn, {}};
    case Tutorial::Lab:
      return {map.LabBtn, {Step([](Town town) { return town.Lab->Items.at(0)->button; }), Step([](Town town) {
                             return town.Lab->UpgradeBtn;
                           })}};
    case Tutorial::Farm:
      return {map.FarmBtn,
              {Step([](Town town) { return town.Farm->FarmFields.at(0)->FarmBtn; }),
               Step([](Town town) { return town.Farm->SeedPopup->SeedBtns.at(0); }),
               Step([](Town town) { return town.Farm->SeedPopup->UseBtn; })}};
    case Tutorial::Temple: return {map.TempleBtn, {Step([](Town town) { return town.Temple->ChangeStatBtn; })}};
    // Leaves the building null, on which TownTutorial stops.
    default: return {};
  }
}

}  // namespace

Routine TownTutorial(Ref<TownMap> map) {
  const Ref<Root> root = Root::Instance();
  const Guide guide = GuideFor(root->UserData->Tutorial, *map);
  // Stands before the buttons are deactivated, so a step without a guide leaves them as they are.
  if (!guide.building) co_return;
  root->TutorialUI->DeactivateAllButtons();
  co_await Seconds{0.66f};
  // The steps are copied into the callback, because it may run after this routine has ended and
  // its own guide is gone.
  const auto inside = [root, steps = guide.steps] {
    root->TutorialUI->ActivateHands(steps, [root] { root->IsOnTutorial = false; });
  };
  root->TutorialUI->ActivateHand("animation", guide.building->object, inside, false, true, false);
}

}  // namespace kestrune
