#pragma once

#include <string_view>

#include "game/rules/Contents.h"

namespace kestrune {

// Pays for what the player has pressed a button for: once, however quickly he taps on. False when the rubies are short,
// which he is told.
bool PayRubies(int price, Contents contents, std::string_view subContents = "");

}  // namespace kestrune
