#include "game/battle/units/BuffText.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(BuffText);

void BuffText::SetText(std::string_view) {
  PENDING();
}

}  // namespace kestrune
