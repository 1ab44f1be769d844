#include "game/ui/PowerChange.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"

namespace kestrune {

void PowerChange::Write(Label& power, Label& change, std::int64_t prevPower, std::int64_t currPower) {
  const std::int64_t amount = currPower - prevPower;
  power.SetText(FormatText("{0:N0}", currPower));
  change.object->Show();
  change.Color = amount < 0 ? Loss : amount > 0 ? Gain : Same;
  change.SetText(FormatText(amount >= 0 ? "(+{0:N0})" : "({0:N0})", amount));
}

}  // namespace kestrune
