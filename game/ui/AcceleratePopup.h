#pragma once

#include <cstdint>
#include <functional>

#include "game/ui/AccerateTimeType.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

struct TripDragon;

// Takes time off a running timer, for tickets. The timer's screen opens it, and spends the tickets when it is told.
class AcceleratePopup : public ContentWindow {
  CONTENT(AcceleratePopup);

 public:
  FIELD(Ref<class Label>, RemainedTicket);
  FIELD(Ref<class Label>, TicketCount);
  FIELD(Ref<class Label>, TotalAccelerateTime);
  FIELD(Ref<Object>, NoTicketPopup);
  FIELD(Ref<class Button>, CloseNoticeBtn);
  FIELD(Ref<class Button>, BuyTicketBtn);
  FIELD(Ref<class Button>, Add);
  FIELD(Ref<class Button>, Add10);
  FIELD(Ref<class Button>, Subtract);
  FIELD(Ref<class Button>, Subtract10);
  FIELD(Ref<class Button>, UseBtn);

  void Initialize(std::function<void(int tickets)> onUseTicket, AccerateTimeType type);
  // For the timer DragonTrip: the dragon whose rest is shortened. To be called before the popup opens.
  void SetAccelerateTripDragon(const TripDragon& dragon);
  // Chooses as many tickets as are of use.
  void UpdateCount();
  int GetMaxUsableTicketByTime() const;
  // When the timer ends, in Unix seconds; 0 when it is not set.
  std::int64_t GetTime(AccerateTimeType type) const;
  void SetCount(int tickets);
  void ChangeTicket(int tickets);

 private:
  static constexpr int reducePerTicket = 300;

  void BindButtons() override;
  void Close() override;
  void SetTotalAccelerateTime();
  void Use();
  void BuyTicket();

  int count = 0;
  AccerateTimeType timeType{};
  std::function<void(int)> onUseTicketAction;
  // The id of the dragon whose rest is shortened; -1 for none.
  int tripDragon = -1;
};

}  // namespace kestrune
