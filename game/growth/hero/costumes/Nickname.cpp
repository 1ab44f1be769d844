#include "game/growth/hero/costumes/Nickname.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace kestrune {

bool HasSpecialText(std::string_view text) {
  constexpr std::u32string_view Signs = U"~!@#$%^&*()+=|\\/:;?\"<>'[]{}";
  for (int at = 0; at < int(text.size());) {
    UChar32 letter = 0;
    U8_NEXT(text.data(), at, int(text.size()), letter);
    if (letter < 0 || letter > 0xFFFF || (letter >= 0x3131 && letter <= 0x3163)) return true;
    if (Signs.find(char32_t(letter)) != Signs.npos || u_isUWhiteSpace(letter) || u_iscntrl(letter) ||
        u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT))
      return true;
  }
  return false;
}

int NicknameLength(std::string_view text) {
  return int(std::ranges::count_if(text, [](char byte) { return !U8_IS_TRAIL(byte); }));
}

}  // namespace kestrune
