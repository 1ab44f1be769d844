/*
 * Runs the list of trip regions and the popup that opens from it. Each region draws itself. This
 * screen passes on the ticks, the ticket count and the clicks, and has the regions redrawn when
 * the popup reports that a trip has begun or been claimed.
 */
#include "game/town/trips/DragonTripContent.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/trips/DragonTripRegion.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/village/TownMap.h"

namespace kestrune {

REGISTER(DragonTripContent);

namespace {

constexpr int DragonCountText = 80036;

}  // namespace

void DragonTripContent::Initialize() {
  const Root& root = *Root::Instance();
  BindUIEventListener();
  RegionInfoPopup->object->Hide();
  Scroll->SetOffset({});
  // The place in the list is the region's ID in the table, so the order of Regions matters.
  for (int id = 0; id < std::ssize(Regions); ++id) Regions[id]->Initialize(id);
  ChangeAccelerateTicket(root.UserData->AccelerateTicket);
  DragonCount->SetText(Localized(DragonCountText, root.GetUnlockedDragonCount()));
}

void DragonTripContent::BindButtons() {
  Root::Instance()->OnChangeAccelerateTicket.Add(this, &DragonTripContent::ChangeAccelerateTicket);
  for (const Ref<DragonTripRegion>& region : Regions)
    region->Button->OnClick.Add(this, [this, region] {
      if (region->IsOpen()) RegionInfoPopup->Initialize(region);
    });
  RegionInfoPopup->OnChanged.Add(this, [this] {
    // All regions are checked, not just the changed one, because the dot on a free region depends
    // on whether some dragon is still free.
    for (const Ref<DragonTripRegion>& region : Regions) region->CheckState();
    RefreshTown();
  });
}

void DragonTripContent::OnTick() {
  for (const Ref<DragonTripRegion>& region : Regions) region->SetTimer();
  // The popup's timer needs a region, which it gets when opened.
  if (IsOpen(RegionInfoPopup)) RegionInfoPopup->CheckTimer();
  if (TownMap* map = TownMap::Shown()) map->CheckAllNotice();
}

void DragonTripContent::ChangeAccelerateTicket(int tickets) {
  AccelerateTicket->SetText(NumberText(tickets));
  RegionInfoPopup->CheckAccelerateTicket();
}

}  // namespace kestrune
