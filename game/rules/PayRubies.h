#pragma once

#include <string_view>

#include "game/rules/Contents.h"

namespace kestrune {

// Pays for what the player has pressed a button for. False when the rubies are short, which he is told, and for the
// further taps of a quick run: whoever taps on while the goods are shown buys them once.
bool PayRubies(int price, Contents contents, std::string_view subContents = "");

}  // namespace kestrune
