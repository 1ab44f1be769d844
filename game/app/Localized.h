#pragma once

#include <string>
#include <string_view>

#include "engine/base/TextFormat.h"

namespace kestrune {

// A text in the player's language, as the table has it.
std::string_view LocalizedText(int id);

// The same with the values filled in for {0}, {1}, ...
template <class... Values>
std::string Localized(int id, const Values&... values) {
  return FormatText(LocalizedText(id), values...);
}

}  // namespace kestrune
