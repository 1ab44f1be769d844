/*
 * Runs the popup of one trip region, which has two faces: a list to choose a dragon from while the
 * region is free, and the progress of the trip while a dragon is there. Initialize picks the face
 * and is called again after Start and Claim, since both switch it. CheckTimer redraws what depends
 * on the clock, for whichever face is on show. Trips holds the actual state; the popup itself
 * keeps only the region and the selected dragon.
 */
#include "game/town/trips/TripRegionInfoPopup.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"
#include "game/data/records/DragonTripData.h"
#include "game/state/UserData.h"
#include "game/town/TownClock.h"
#include "game/town/trips/DragonTripRegion.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripWidgets.h"
#include "game/town/trips/Trips.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/TimedUpgrade.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TripRegionInfoPopup);

namespace {

constexpr int ChooseDragonText = 80016;

TimedUpgrade RestOf(int dragon) {
  return TimedUpgrade(AccerateTimeType::DragonTrip, dragon);
}

}  // namespace

void TripRegionInfoPopup::Initialize(Ref<DragonTripRegion> shown) {
  Open();
  BindUIEventListener();
  region = shown;
  const DragonTripData& row = region->Data();
  const TripDragon* traveller = Trips::DragonIn(row.ID);
  RegionName->SetText(LocalizedText(row.NameKey));
  TripRewardItem::Fill(TripRewardItemInfo, row, 0);
  // Must be set before UpdateDragon, which reads it to decide on the experience gauge.
  Trip->SetShown(traveller != nullptr);
  DefenseEffect->SetShown(traveller != nullptr);
  Ready->SetShown(!traveller);
  RegionAni->Set(FormatText(traveller ? "on_idle_{0}" : "idle_{0}", row.ID + 1), true);
  // Forgets the choice made for an earlier region or before a claim, so that Start asks for a
  // dragon again.
  selectedDragon = -1;
  Dragon->Hide();
  CharacterAni->object->Hide();
  if (traveller)
    UpdateDragon(*traveller);
  else
    InitTripDragonItems();
  // Last, because it needs the region, the selected dragon and the list of entries.
  CheckTimer();
}

void TripRegionInfoPopup::BindButtons() {
  StartBtn->OnClick.Add(this, &TripRegionInfoPopup::Start);
  GetRewardBtn->OnClick.Add(this, &TripRegionInfoPopup::Claim);
  // The dragon is read at the click, so the offer is for the one selected then.
  AdAccelerateBtn->OnClick.Add(this, [this] { RestOf(selectedDragon).OfferAd({this, [this] { CheckTimer(); }}); });
  AccelerateBtn->OnClick.Add(this, [this] {
    const TripDragon* dragon = Trips::Find(selectedDragon);
    if (!dragon) return;
    ContentUI::Instance().AcceleratePopup->SetAccelerateTripDragon(*dragon);
    RestOf(selectedDragon).OfferTickets(Contents::TRIP_REGION_REWARD);
  });
}

// The special dragons that the player has, then all normal ones.
void TripRegionInfoPopup::InitTripDragonItems() {
  const Root& root = *Root::Instance();
  std::vector<const TransformationDataContainer*> dragons;
  // Two passes over the same data put the special dragons first. A normal dragon that the player
  // lacks is listed too, and its entry shows it as locked.
  for (const bool special : {true, false})
    for (const TransformationDataContainer& dragon : root.TransformationData->DataList)
      if (special == (dragon.SpecialDragonIdx >= 0) && Trips::TakesPart(dragon.DragonIdx) &&
          (!special || root.HasDragon(dragon.DragonIdx)))
        dragons.push_back(&dragon);
  TripDragonItems =
      ShowEntries<TripDragonItem>(*TripDragonScroll->Content->object, *TripDragonItemPrefab, dragons.size());
  for (std::size_t i = 0; i < dragons.size(); ++i) TripDragonItems[i]->Initialize(this, *dragons[i]);
}

void TripRegionInfoPopup::SelectDragon(int dragon) {
  for (const Ref<TripDragonItem>& item : TripDragonItems) item->Selected->SetShown(item->Idx == dragon);
  // The dragon must have a trip record. TripDragonItem sees to that by ignoring clicks while it is
  // locked.
  UpdateDragon(*Trips::Find(dragon));
  CheckTimer();
  const int number = region->Data().ID + 1;
  // The figure stays hidden until the region's opening animation fires its event; the idle loop
  // follows that animation.
  CharacterAni->object->Hide();
  RegionAni->Set(FormatText("on_{0}", number)).OnEvent(this, [this](std::string_view) {
    CharacterAni->object->Show();
  });
  RegionAni->Queue(FormatText("on_idle_{0}", number), true);
}

void TripRegionInfoPopup::UpdateDragon(const TripDragon& dragon) {
  selectedDragon = dragon.ID;
  Dragon->Show();
  ShowDragon(*CharacterAni, dragon.ID);
  SetLevelText(*TripLevel, dragon.LV);
  // 0 means that there is no further level: the text is then "MAX" and the bar is full, without a
  // division by 0. Otherwise 30 of 120 fills a quarter.
  const int needed = Trips::ExpToLeave(dragon);
  ExpText->SetText(needed > 0 ? FormatText("{0}/{1}", dragon.DragonExp, needed) : "MAX");
  ExpGauge->Fill = needed > 0 ? float(dragon.DragonExp) / float(needed) : 1;
  Gauge->SetShown(!Trip->IsShown());
}

void TripRegionInfoPopup::CheckTimer() {
  // A region with a dragon needs none of the choosing controls below.
  if (const TripDragon* traveller = Trips::DragonIn(region->Data().ID)) return ShowTrip(*traveller);
  for (const Ref<TripDragonItem>& item : TripDragonItems) item->CheckState();
  const TimedUpgrade rest = RestOf(selectedDragon);
  // Either the start button or the buttons that shorten the rest are shown, not both.
  StartBtn->object->SetShown(!rest.IsRunning());
  RestBtns->SetShown(rest.IsRunning());
  rest.ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
  CheckAccelerateTicket();
}

void TripRegionInfoPopup::ShowTrip(const TripDragon& dragon) {
  const std::int64_t left = TownClock::Until(dragon.TripTime);
  // Only whole units count: two and a half units into the trip give 2. The max keeps the number
  // from going below 0 if more than a full trip is left.
  const int units = int(std::max<std::int64_t>(Trips::Seconds - left, 0) / Trips::UnitSeconds);
  TimerText->SetText(left > 0 ? TripClock(left, " : ") : "00 : 00 : 00");
  // At least one unit is shown, because a count of 0 would be hidden. The experience below uses
  // the true number and can read "+0".
  TripRewardItem::Fill(TripRewardItems, region->Data(), std::max(units, 1));
  AddExp->SetText(FormatText("+{0}", units * Trips::ExpPerUnit));
  SetButtonSprite(*GetRewardBtn, left > 0 ? GrayButton : RedButton);
  RewardBtnDot->SetShown(left == 0);
}

void TripRegionInfoPopup::CheckAccelerateTicket() {
  AccelerateBtnDot->SetShown(Root::Instance()->UserData->AccelerateTicket > 0);
}

void TripRegionInfoPopup::Start() {
  TripDragon* dragon = Trips::Find(selectedDragon);
  if (!dragon) return Toast(ChooseDragonText);
  // The selected dragon may be resting, and a region takes one dragon at a time.
  if (!Trips::IsFree(*dragon) || Trips::DragonIn(region->Data().ID)) return;
  Trips::Send(*dragon, region->Data().ID);
  // Turns the popup to the progress of the trip before the listeners redraw the list.
  Initialize(region);
  OnChanged();
}

void TripRegionInfoPopup::Claim() {
  TripDragon* dragon = Trips::DragonIn(region->Data().ID);
  // Nothing is paid before the trip is over, whatever the button looks like.
  if (!dragon || TownClock::Until(dragon->TripTime) > 0) return;
  const std::vector<ItemData> rewards = Trips::Claim(*dragon, region->Data());
  // The claim has freed the region, so this brings back the choice of a dragon. The rewards are
  // shown last, over the updated screen.
  Initialize(region);
  OnChanged();
  ShowRewards(rewards);
}

}  // namespace kestrune
