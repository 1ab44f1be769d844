#include "game/ui/AcceleratePopup.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/TimedUpgrade.h"

namespace kestrune {

REGISTER(AcceleratePopup);

namespace {

using Timer = AccerateTimeType;

void OpenScreenOf(Timer timer, ContentUI& content) {
  content.object->Show();
  const auto town = [&content] {
    content.ActivateTown();
    return content.TownPopup->TownContent;
  };
  switch (timer) {
    case Timer::BoxLevel: return OpenHeroTab(HeroPopup::EquipmentTab);
    case Timer::HeroTraining: return content.ActivateHero();
    case Timer::DragonSwordLevel:
    case Timer::DragonTraining:
      content.ActivateDragon(0);
      return PressTab(content.DragonPopup->CategoryBtns,
                      timer == Timer::DragonTraining ? DragonPopup::AbilityTab : DragonPopup::SwordTab);
    case Timer::Lab: return town()->ActivateLab();
    case Timer::DragonTrip: return town()->ActivateDragonTrip();
    case Timer::FarmHouse:
    case Timer::FarmDog:
    case Timer::FarmCarriage: return town()->ActivateFarm();
    case Timer::FishingLevel: return town()->ActivateFishing();
  }
}

}  // namespace

void AcceleratePopup::Initialize(std::function<void(int)> onUseTicket, AccerateTimeType type) {
  NoTicketPopup->Hide();
  timeType = type;
  onUseTicketAction = std::move(onUseTicket);
  UpdateCount();
  BindUIEventListener();
  ChangeTicket(Root::Instance()->UserData->AccelerateTicket);
}

void AcceleratePopup::BindButtons() {
  for (const auto& [button, step] : {std::pair{Add, 1}, {Add10, 10}, {Subtract, -1}, {Subtract10, -10}})
    button->OnClick.Add(this, [this, step] {
      SetCount(step > 0 ? std::min(count + step, GetMaxUsableTicketByTime()) : std::max(count + step, 0));
    });
  UseBtn->OnClick.Add(this, &AcceleratePopup::Use);
  BuyTicketBtn->OnClick.Add(this, &AcceleratePopup::BuyTicket);
  CloseNoticeBtn->OnClick.Add(this, [this] { NoTicketPopup->Hide(); });
  Root::Instance()->OnChangeAccelerateTicket.Add(this, &AcceleratePopup::ChangeTicket);
}

void AcceleratePopup::Close() {
  contentUI->DeactivateAcceleratePopup();
}

void AcceleratePopup::SetAccelerateTripDragon(const TripDragon& dragon) {
  tripDragon = dragon.ID;
}

std::int64_t AcceleratePopup::GetTime(AccerateTimeType type) const {
  return TimedUpgrade(type, type == Timer::DragonTrip ? tripDragon : -1).End();
}

int AcceleratePopup::GetMaxUsableTicketByTime() const {
  const Root& root = *Root::Instance();
  const std::int64_t end = GetTime(timeType), now = root.TimeManager->NowTime;
  if (end <= now) return 0;
  const std::int64_t needed = (end - now - 1) / reducePerTicket + 1;
  return int(std::clamp<std::int64_t>(root.UserData->AccelerateTicket, 0, needed));
}

void AcceleratePopup::UpdateCount() {
  SetCount(GetMaxUsableTicketByTime());
}

void AcceleratePopup::SetCount(int tickets) {
  count = tickets;
  TicketCount->SetText(NumberText(count));
  SetTotalAccelerateTime();
}

void AcceleratePopup::SetTotalAccelerateTime() {
  const std::int64_t seconds = std::int64_t(count) * reducePerTicket;
  TotalAccelerateTime->SetText(Localized(100098, seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void AcceleratePopup::ChangeTicket(int tickets) {
  RemainedTicket->SetText(NumberText(tickets));
}

void AcceleratePopup::Use() {
  Root& root = *Root::Instance();
  if (count == 0) return root.HUD->ShowItemInfo(int(Item::AccelerateTicket));
  ContentUI& content = *contentUI;
  // The timer may have run on, or out, while the player was choosing.
  if (const int tickets = std::min(count, GetMaxUsableTicketByTime()); tickets > 0) {
    onUseTicketAction(tickets);
    TimedUpgrade(timeType, timeType == Timer::DragonTrip ? tripDragon : -1)
        .Shorten(std::int64_t(tickets) * reducePerTicket);
    if (timeType == Timer::DragonTrip && content.TownPopup)
      if (const Ref<TripRegionInfoPopup> region = content.TownPopup->object->GetInChildren<TripRegionInfoPopup>())
        region->CheckAccelerateTicket();
  }
  Close();
  root.SaveManger->Save();
}

void AcceleratePopup::BuyTicket() {
  ContentUI& content = *contentUI;
  NoTicketPopup->Hide();
  object->Hide();
  content.CloseAllContent();
  OpenStoreTab(StorePopup::DailyShop, Action(this, [timer = timeType, &content] { OpenScreenOf(timer, content); }));
}

}  // namespace kestrune
