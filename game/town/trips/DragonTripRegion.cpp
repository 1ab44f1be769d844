/*
 * Draws one region of the trip list from its table row and from the dragon that is there, if there
 * is one. Initialize picks the row, CheckState redraws everything after a change, and SetTimer
 * redraws only what moves with the clock. The trip itself is looked up in Trips each time, so
 * nothing about it is stored here.
 */
#include "game/town/trips/DragonTripRegion.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/StageNumber.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTripData.h"
#include "game/state/UserData.h"
#include "game/town/TownClock.h"
#include "game/town/trips/TripWidgets.h"
#include "game/town/trips/Trips.h"

namespace kestrune {

REGISTER(DragonTripRegion);

namespace {

constexpr int ReadyText = 80004;

}  // namespace

void DragonTripRegion::Initialize(int id) {
  data = Root::Instance()->GameData->GetTableDataByID<DragonTripData>(id);
  object->SetShown(data != nullptr);
  if (!data) return;
  RegionName->SetText(LocalizedText(data->NameKey));
  UnlockStage->SetText(StageNumber(data->UnlockStage));
  TripRewardItem::Fill(Rewards, *data, 0);
  CheckState();
}

bool DragonTripRegion::IsOpen() const {
  // IDs start at 0, so three unlocked dragons open regions 0, 1 and 2.
  return data && data->ID < Root::Instance()->GetUnlockedDragonCount();
}

void DragonTripRegion::CheckState() {
  if (!data) return;
  const bool isOpen = IsOpen();
  const TripDragon* dragon = Trips::DragonIn(data->ID);
  Locked->SetShown(!isOpen);
  Unlocked->SetShown(isOpen);
  BuildingObject->SetShown(!isOpen || dragon);
  BuildingAnim->object->SetShown(isOpen && !dragon);
  // Animations are numbered from 1: region 0 plays "idle_1".
  BuildingAnim->Set(FormatText("idle_{0}", data->ID + 1), true);
  DefenseEffect->SetShown(dragon != nullptr);
  DragonAnim->object->Hide();
  if (dragon) ShowDragon(*DragonAnim, dragon->ID);
  SetTimer();
}

void DragonTripRegion::SetTimer() {
  // Besides sparing hidden regions the work, this keeps a region without a row, whose whole object
  // is hidden, from reaching data below.
  if (!Unlocked->IsShownInTree()) return;
  const TripDragon* dragon = Trips::DragonIn(data->ID);
  const std::int64_t seconds = dragon ? TownClock::Until(dragon->TripTime) : 0;
  Timer->SetShown(seconds > 0);
  TimerText->SetText(TripClock(seconds));
  TimerGauge->Fill = float(seconds) / Trips::Seconds;
  TripState->object->SetShown(seconds == 0);
  // With no time left, a dragon here has come back and waits to be claimed; without a dragon the
  // region is ready for one.
  TripState->SetText(LocalizedText(dragon ? Texts::BackFromTrip : ReadyText));
  Dot->SetShown(dragon ? seconds == 0 : Trips::HasFreeDragon());
}

}  // namespace kestrune
