/*
 * Lets the player choose a number of tickets and takes their time off a running timer. Initialize
 * sets the timer and the callback and at once proposes the largest useful number, which is why a
 * trip's dragon has to be set before it. SetCount changes the number and its labels together but
 * checks no bounds; its callers do that.
 */
#include "game/ui/AcceleratePopup.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/TimedUpgrade.h"

namespace kestrune {

REGISTER(AcceleratePopup);

using Timer = AccerateTimeType;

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
      // With 3 chosen and 7 usable, Add10 gives min(13, 7) = 7 and Subtract10 gives max(-7, 0) =
      // 0.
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
  // The dragon's id counts only for a trip; the other timers get -1.
  return TimedUpgrade(type, type == Timer::DragonTrip ? tripDragon : -1).End();
}

int AcceleratePopup::GetMaxUsableTicketByTime() const {
  const Root& root = *Root::Instance();
  const std::int64_t end = GetTime(timeType), now = root.TimeManager->NowTime;
  if (end <= now) return 0;
  // Rounds up, so a started 300 seconds takes a whole ticket: 300 seconds left need 299 / 300 + 1
  // = 1, and 301 need 2. This relies on the end lying after now, as tested above.
  const std::int64_t needed = (end - now - 1) / reducePerTicket + 1;
  // Clamped in 64 bits before the cast, so a far end cannot overflow the int.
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
  // 25 tickets are 7500 seconds, shown as 2 hours, 5 minutes and 0 seconds.
  TotalAccelerateTime->SetText(Localized(100098, seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void AcceleratePopup::ChangeTicket(int tickets) {
  RemainedTicket->SetText(NumberText(tickets));
}

void AcceleratePopup::Use() {
  Root& root = *Root::Instance();
  // Leaves the popup open and saves nothing.
  if (count == 0) return ShowItemInfo(Item::AccelerateTicket);
  // The timer may have run on, or out, while the player was choosing.
  if (const int tickets = std::min(count, GetMaxUsableTicketByTime()); tickets > 0) {
    // The callback is given the reduced number, not the chosen one; this class takes no tickets
    // off itself. If the timer has run out meanwhile, neither it nor Shorten is called, but the
    // popup still closes and the game is saved.
    onUseTicketAction(tickets);
    TimedUpgrade(timeType, timeType == Timer::DragonTrip ? tripDragon : -1)
        .Shorten(std::int64_t(tickets) * reducePerTicket);
  }
  Close();
  root.SaveManger->Save();
}

void AcceleratePopup::BuyTicket() {
  NoTicketPopup->Hide();
  object->Hide();
  contentUI->CloseAllContent();
  OpenTicketShop(timeType);
}

}  // namespace kestrune
