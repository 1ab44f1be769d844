#pragma once

#include "engine/scene/Event.h"
#include "game/data/Item.h"
#include "game/rules/Contents.h"

namespace kestrune {

// Raised by every grant and every payment, logged or not, with the amount that was added.
inline Event<Item, double, Contents> OnAssetChange;

}  // namespace kestrune
