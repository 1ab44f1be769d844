/*
 * Shows the level of the fishing spot, what the next level brings and how far a running upgrade
 * is. Refresh rebuilds the view from the user data and the upgrade timer, so the popup keeps no
 * copy of either. Initialize has to run before a level-up, because LevelUp tells the stored
 * content about the upgrade it has started.
 */
#include "game/town/fishing/FishingSpotInfoPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/StatItem.h"
#include "game/state/UserData.h"
#include "game/town/TownClock.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingSpot.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(FishingSpotInfoPopup);

void FishingSpotInfoPopup::Initialize(Ref<FishingContent> fishingContent) {
  content = fishingContent;
  Refresh();
}

void FishingSpotInfoPopup::BindButtons() {
  LevelUpBtn->OnClick.Add(this, &FishingSpotInfoPopup::LevelUp);
  AccelerateBtn->OnClick.Add(this, [] { FishingSpot::Upgrade().OfferTickets(Contents::FISHING_UPGRADE); });
  AdAccelerateBtn->OnClick.Add(this, [this] { FishingSpot::Upgrade().OfferAd(Action(this, [this] { Refresh(); })); });
}

void FishingSpotInfoPopup::Refresh() {
  SetStat();
  // The maximum mark and the level-up buttons exclude each other, and so do the timer and the
  // level-up button below.
  MaxLevel->SetShown(FishingSpot::IsAtHighestLevel());
  LevelUpButtons->SetShown(!FishingSpot::IsAtHighestLevel());
  TimerObject->SetShown(FishingSpot::IsUpgrading());
  LevelUpBtn->object->SetShown(!FishingSpot::IsUpgrading());
  LevelUpPrice->SetText(NumberText(FishingSpot::Price()));
  Timer->SetText(TownClock::Tight(FishingSpot::Upgrade().Remaining()));
  FishingSpot::Upgrade().ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
}

void FishingSpotInfoPopup::SetStat() {
  const int level = Root::Instance()->UserData->FishingSpotLevel;
  SetLevelText(*Level, level);
  // Each level is worth 100%: at level 3 the items show 300% before and 400% after.
  for (const Ref<StatItem>& item : BeforeStatItems) item->SetStat(FormatText("{0}%", 100 * level));
  for (const Ref<StatItem>& item : AfterStatItems) item->SetStat(FormatText("{0}%", 100 * (level + 1)));
}

void FishingSpotInfoPopup::LevelUp() {
  // StartUpgrade does not check this itself: without the guard a second tap would pay again and
  // restart the wait.
  if (FishingSpot::IsUpgrading() || FishingSpot::IsAtHighestLevel()) return;
  if (!FishingSpot::StartUpgrade()) return Toast(Texts::NotEnough);
  content->CheckSpotUpgrade();
}

}  // namespace kestrune
