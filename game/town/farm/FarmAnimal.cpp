/*
 * Runs one animal through feeding, waiting and harvest. Its state lives in the saved record that
 * the pasture looks up, and CheckCanHarvest derives the visible bubble from it. A party replaces
 * the wait with a short countdown, during which isCountingDown holds back taps and regular
 * refreshes.
 */
#include "game/town/farm/FarmAnimal.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/state/SaveManager.h"
#include "game/town/TownClock.h"
#include "game/town/farm/BoostCountdown.h"
#include "game/town/farm/FarmPasture.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/folk/TownMoveCharacter.h"
#include "game/town/village/TownMap.h"

namespace kestrune {

REGISTER(FarmAnimal);

void FarmAnimal::OnCreate() {
  Button->OnClick.Add(this, &FarmAnimal::Press);
}

void FarmAnimal::Initialize(Ref<FarmPasture> owner) {
  pasture = owner;
  // A flag left set by an unfinished countdown would block every tap.
  isCountingDown = false;
  const int type = pasture->DataOf(*this).AnimalType;
  HarvestCount->SetText(NumberText(FarmRules::Animal(type).Crops));
  // Types past the end of the list share its last figure: with five figures, type 7 uses index 4.
  Anim->SetData(AnimList.at(std::min<std::size_t>(type, AnimList.size() - 1)));
  Anim->Set("idle", true);
  CheckCanHarvest();
}

void FarmAnimal::ShowBubble(const Ref<Object>& bubble) {
  for (const Ref<Object>& each : {Feeding, Timer, Harvest}) each->SetShown(each == bubble);
}

void FarmAnimal::CheckCanHarvest() {
  // The saved end time is already 0 during the countdown, so a refresh would show the harvest
  // bubble too early.
  if (isCountingDown) return;
  const AnimalData& data = pasture->DataOf(*this);
  const std::int64_t seconds = TownClock::Until(data.HarvestTimes);
  ShowBubble(!data.Feed ? Feeding : seconds > 0 ? Timer : Harvest);
  SetTime(seconds);
}

void FarmAnimal::SetTime(std::int64_t seconds) {
  // 7325 seconds give "2h 2m", and 3599 give "59m 59s".
  TimerText->SetText(seconds >= 3600 ? FormatText("{0}h {1}m", seconds / 3600, seconds / 60 % 60)
                                     : FormatText("{0}m {1}s", seconds / 60, seconds % 60));
}

void FarmAnimal::Feed(std::int64_t end) {
  AnimalData& data = pasture->DataOf(*this);
  SaveManager::SetValue(data.Feed, true, UserData::DataType::Farm);
  SaveManager::SetValue(data.HarvestTimes, NumberText(end), UserData::DataType::Farm);
}

void FarmAnimal::Press() {
  if (isCountingDown) return;
  const AnimalData& data = pasture->DataOf(*this);
  if (!data.Feed) {
    Feed(TownClock::Now() + FarmRules::Animal(data.AnimalType).Seconds);
    CheckCanHarvest();
    RefreshTown();
  } else if (TownClock::Until(data.HarvestTimes) == 0) {
    pasture->DoHarvest(*this);
  }
}

void FarmAnimal::SetBoostMode() {
  if (isCountingDown) return;
  const AnimalData& data = pasture->DataOf(*this);
  // Must be read before Feed overwrites the end time. An unfed animal counts down from its full
  // growing time.
  const std::int64_t seconds =
      data.Feed ? TownClock::Until(data.HarvestTimes) : FarmRules::Animal(data.AnimalType).Seconds;
  // An end time of 0 has long passed, so the harvest is saved as ready before the countdown, which
  // is only for show.
  Feed(0);
  StartRoutine(BoostRoutine(seconds));
}

Routine FarmAnimal::BoostRoutine(std::int64_t seconds) {
  isCountingDown = true;
  ShowBubble(Timer);
  co_await BoostCountdown(seconds, [this](std::int64_t left) { SetTime(left); });
  isCountingDown = false;
  ShowBubble(Harvest);
}

}  // namespace kestrune
