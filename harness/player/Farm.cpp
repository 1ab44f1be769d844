#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/farm/FarmAnimal.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/FarmPasture.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/farm/FarmStructure.h"
#include "game/town/farm/FarmStructureInfoPopup.h"
#include "game/town/farm/FarmStructureView.h"
#include "game/town/farm/FertPopup.h"
#include "game/town/farm/PlantInfoPopup.h"
#include "game/town/farm/SeedPopup.h"
#include "game/town/village/TownMap.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

bool HasSeeds() {
  return User().SeedBasic > 0 || User().SeedMid > 0 || User().SeedHigh > 0;
}

// A plot shows neither sign while it is animated.
Routine TendPlots(Hand& hand, Ref<FarmContent> farm) {
  for (const Ref<FarmField>& plot : farm->FarmFields) {
    if (Sees(plot->Harvest)) {
      co_await hand.Use("harvest", plot->FarmBtn, Changes(plot->Data().Seed));
    } else if (Sees(plot->Empty) && HasSeeds()) {
      co_await hand.Tap(plot->FarmBtn);
      if (Sees(farm->SeedPopup)) co_await hand.Use("sowing", farm->SeedPopup->UseBtn, Changes(plot->Data().Seed));
    }
  }
}

// The animals walk about and may stand behind each other, so one that cannot be touched now is passed over.
Routine TendAnimals(Hand& hand, Ref<FarmPasture> pasture) {
  while (Sees(pasture->AnimalNotice)) co_await hand.Use("animals", pasture->AnimalBtn, Changes(User().AnimalCoin));
  for (const Ref<FarmAnimal>& animal : std::vector(pasture->AnimalList))
    if (Sees(animal->Feeding) || Sees(animal->Harvest))
      if (const auto point = TouchPoint(*animal->Button->object)) co_await Hand::Touch(*point);
}

// Only where it ripens the plant.
Routine Fertilise(Hand& hand, Ref<FarmContent> farm) {
  for (const Ref<FarmField>& plot : farm->FarmFields)
    for (const int kind : {1, 0}) {
      const std::int64_t left = plot->SecondsLeft();
      if (!Sees(plot->Timer) || left < 60 || FertPopup::GetFertCount(kind) < FarmRules::FertsToRipen(left, kind))
        continue;
      co_await hand.Tap(plot->FarmBtn);
      co_await hand.Tap(farm->PlantInfoPopup->AccelerateBtn);
      co_await hand.Tap(farm->FertPopup->FertBtns.at(kind));
      co_await hand.Use("fertiliser", farm->FertPopup->UseBtn, Changes(plot->Data().HarvestTimes));
      co_await hand.Wait("the plant's window to close", [farm] { return !Sees(farm->PlantInfoPopup); });
    }
}

Routine RaiseStructures(Hand& hand, Ref<FarmContent> farm) {
  for (int index = 0; index < FarmStructure::Count; ++index) {
    if (!Sees(farm->Structures.at(index)->Notice)) continue;
    const FarmStructure structure(index);
    if (structure.IsUpgrading() || structure.IsMaxLevel() || User().FarmHammer < structure.Price()) continue;
    co_await hand.Tap(farm->Structures[index]->Button);
    co_await hand.Use("farm structures", farm->StructurePopup->LevelUpBtn, Changes(User().FarmHammer));
    co_await hand.Tap(farm->StructurePopup->CloseBtn);
  }
}

// Ends when the plots have shown what was done to them.
Routine TendAndWait(Hand& hand, Ref<FarmContent> farm) {
  co_await TendPlots(hand, farm);
  co_await TendAnimals(hand, farm->Pasture);
  co_await RealSeconds{farm->IsBoostMode() ? 0.5f : 3.3f};
}

}  // namespace

Routine TendFarm(Hand& hand) {
  co_await Enter(hand, TownMap::Shown()->FarmBtn);
  const Ref<FarmContent> farm = Windows().TownPopup->TownContent->Farm;
  co_await RaiseStructures(hand, farm);
  co_await StartParty(hand, farm->Party);
  // Everything ripens at once during the party, which ends by itself.
  while (Sees(farm) && farm->IsBoostMode()) co_await TendAndWait(hand, farm);
  for (int round = 0; round < 2; ++round) co_await TendAndWait(hand, farm);
  co_await Fertilise(hand, farm);
  for (int round = 0; round < 2; ++round) co_await TendAndWait(hand, farm);
  co_await TendPlots(hand, farm);
}

}  // namespace kestrune::autoplay
