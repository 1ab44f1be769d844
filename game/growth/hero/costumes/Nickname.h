#pragma once

#include <string_view>

namespace kestrune {

// A character that no nickname may hold: a lone Hangul letter, most ASCII signs, white space, what cannot be seen, and
// everything beyond the basic plane, emoji among it. Broken UTF-8 counts too.
bool HasSpecialText(std::string_view text);

// In code points.
int NicknameLength(std::string_view text);

}  // namespace kestrune
