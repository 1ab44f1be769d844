#pragma once

#include <string_view>

namespace kestrune {

// Reads the screen and presses what is on it, knowing no more than a player does.
struct Onlooker {
  // Some label that is shown has these words in it.
  static bool Reads(std::string_view words);
  // The same for a localised text, up to its first placeholder.
  static bool Reads(int text);
  // Presses the shown button or turns the shown toggle whose object has that name; false when there is none.
  static bool Press(std::string_view name);
};

}  // namespace kestrune
