/*
 * Draws one dragon of the popup's list as locked, travelling, resting or free, and passes a click
 * on to the popup. The state is worked out anew from Trips and the clock at each CheckState, so
 * the popup can call it on every tick.
 */
#include "game/town/trips/TripDragonItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/TransformationData.h"
#include "game/state/Dragon.h"
#include "game/town/TownClock.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/trips/TripWidgets.h"
#include "game/town/trips/Trips.h"

namespace kestrune {

REGISTER(TripDragonItem);

namespace {

constexpr int TravellingText = 80017;

}  // namespace

void TripDragonItem::OnCreate() {
  Select->OnClick.Add(this, [this] {
    // Only a locked or travelling dragon ignores the click. A resting one can be selected, which
    // lets the popup offer to shorten its rest.
    if (!Locked->IsShown() && !Tripping->IsShown()) popup->SelectDragon(Idx);
  });
}

void TripDragonItem::Initialize(Ref<TripRegionInfoPopup> owner, const TransformationDataContainer& dragon) {
  popup = owner;
  Idx = dragon.DragonIdx;
  DragonIcon->Sprite = dragon.Image;
  Selected->Hide();
  CheckState();
}

void TripDragonItem::CheckState() {
  // Null both for a dragon the player lacks and for one without a trip record; either is shown as
  // locked.
  const TripDragon* dragon = Root::Instance()->HasDragon(Idx) ? Trips::Find(Idx) : nullptr;
  const bool isAway = dragon && dragon->Region != -1, isBack = isAway && TownClock::Until(dragon->TripTime) == 0;
  const std::int64_t rest = dragon && !isAway ? TownClock::Until(dragon->RestTime) : 0;
  Locked->SetShown(!dragon);
  Tripping->SetShown(isAway);
  State->SetText(LocalizedText(isBack ? Texts::BackFromTrip : TravellingText));
  Dot->SetShown(isBack);
  Ready->SetShown(dragon && Trips::IsFree(*dragon));
  Timer->SetShown(rest > 0);
  RestTimer->SetText(TripClock(rest));
}

}  // namespace kestrune
