#pragma once

#include <string>
#include <string_view>

namespace kestrune {

// What another player sent, made fit for one label: at most so many code points, with a space for each control
// character and each broken byte.
std::string PlayerText(std::string_view text, int maxLength);

}  // namespace kestrune
