#pragma once

#include <map>
#include <string>
#include <string_view>

namespace kestrune {

// Named pieces of text, written $name where they are used.
using Words = std::map<std::string, std::string, std::less<>>;

// Puts in the words. A name is as long as letters and digits go; an unknown one throws.
std::string ReplaceWords(std::string_view text, const Words& words);

// "#RRGGBB+20" becomes that colour 20 percent lighter, "#RRGGBB-20" 20 percent darker. Light is warm and shade is cool,
// so that one colour gives a whole painted surface.
std::string MixShades(std::string_view text);

}  // namespace kestrune
