/*
 * Lets the player pick a kind and number of fertilisers, then pays for them and passes them to the
 * plot. Select and the step buttons go through SetCount, which keeps the number and both labels in
 * agreement. Use checks the number again at the press, because time has passed since it was
 * chosen.
 */
#include "game/town/farm/FertPopup.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/TownClock.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/FarmRules.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(FertPopup);

namespace {

constexpr int TooFewText = 100012, NoneChosenText = 100013;
constexpr int Basic = 0, Pro = 1;

}  // namespace

void FertPopup::Initialize(Ref<FarmField> plot) {
  Open();
  BindUIEventListener();
  field = plot;
  FertBasic->SetText(NumberText(GetFertCount(Basic)));
  FertPro->SetText(NumberText(GetFertCount(Pro)));
  // Prefers Pro when there is some, and also when there is neither kind; Basic is chosen if it
  // alone is in stock.
  Select(GetFertCount(Pro) > 0 || GetFertCount(Basic) < 1 ? Pro : Basic);
}

void FertPopup::BindButtons() {
  for (const int kind : {Basic, Pro}) FertBtns.at(kind)->OnClick.Add(this, [this, kind] { Select(kind); });
  for (const auto& [button, step] : {std::pair{Add, 1}, {Add10, 10}, {Subtract, -1}, {Subtract10, -10}})
    button->OnClick.Add(this, [this, step] {
      // With 3 Basic in stock and 7200 seconds left, 4 would ripen the plant, so a step of 10 from
      // 0 stops at 3.
      SetCount(step > 0 ? std::min({count + step, GetFertCount(selectedIdx), GetMaxUsableTicketByTime()})
                        : std::max(count + step, 0));
    });
  UseBtn->OnClick.Add(this, &FertPopup::Use);
}

int FertPopup::GetFertCount(int kind) {
  const UserData& user = *Root::Instance()->UserData;
  return kind == Pro ? user.FertPro : user.FertBasic;
}

int FertPopup::GetMaxUsableTicketByTime() const {
  // Rounds up: for Basic, 3600 seconds need 2 and 3601 need 3.
  return FarmRules::FertsToRipen(field->SecondsLeft(), selectedIdx);
}

void FertPopup::Select(int kind) {
  selectedIdx = kind;
  Selected->SetLocalPosition(FertBtns.at(kind)->object->LocalPosition());
  // The preset is what ripens the plant, not cut to the stock; with none of the kind it is 0.
  SetCount(GetFertCount(kind) < 1 ? 0 : GetMaxUsableTicketByTime());
}

void FertPopup::SetCount(int ferts) {
  count = ferts;
  UseCount->SetText(NumberText(count));
  TotalAccelerateTime->SetText(TownClock::Spaced(std::int64_t(count) * FarmRules::FertSeconds(selectedIdx)));
}

void FertPopup::Use() {
  if (count == 0) return Toast(GetFertCount(selectedIdx) < 1 ? TooFewText : NoneChosenText);
  // The plant has grown on while the player was choosing.
  if (const int needed = std::min(count, GetMaxUsableTicketByTime()); needed > 0) {
    Root& root = *Root::Instance();
    const bool paid =
        selectedIdx == Pro ? root.AddFertPro(-needed, Contents::FARM) : root.AddFertBasic(-needed, Contents::FARM);
    // The popup stays open and the plant unchanged when the payment is refused. A plant already
    // ripe skips this block and costs nothing.
    if (!paid) return Toast(TooFewText);
    field->UseFert(needed, selectedIdx);
  }
  Close();
}

}  // namespace kestrune
