#include "game/social/chat/PlayerText.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace kestrune {

std::string PlayerText(std::string_view text, int maxLength) {
  std::string plain;
  for (int index = 0, length = 0; index < int(text.size()) && length < maxLength; ++length) {
    const int start = index;
    UChar32 letter = 0;
    U8_NEXT(text.data(), index, int(text.size()), letter);
    const bool isBlank = letter < 0 || u_charType(letter) == U_CONTROL_CHAR || u_isUWhiteSpace(letter);
    plain += isBlank ? " " : text.substr(start, index - start);
  }
  return plain;
}

}  // namespace kestrune
