#pragma once

#include <string_view>

namespace kestrune {

// A language of the game, with what is shown in it before any table has been read.
struct Language {
  static constexpr int English = 10, Japanese = 22, Korean = 23, Malay = 43, Hindi = 44;

  int number;
  // As the system names it.
  std::string_view code;
  // The ending of the title logo's name.
  std::string_view logo;
  std::string_view loadingText;

  // English for a number that the game does not know.
  static const Language& Of(int number);
  // The number for a name such as "de_AT" or "zh_TW".
  static int NumberOf(std::string_view systemName);
  // The one that is stored on the device; before the first start that of the system.
  static int OfDevice();
  // Keeps the system's language as the device's, unless one is stored. True when none was.
  static bool StoreFirst();
};

}  // namespace kestrune
