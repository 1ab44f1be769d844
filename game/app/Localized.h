#pragma once

#include <string>

#include "engine/base/TextFormat.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"

namespace kestrune {

// A text in the player's language, with the values in its places.
template <class... Values>
std::string Localized(int id, const Values&... values) {
  return FormatText(Root::Instance()->GameData->LocalizedText(id), values...);
}

}  // namespace kestrune
