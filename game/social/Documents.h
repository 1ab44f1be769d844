#pragma once

#include <string_view>

namespace kestrune {

// Opens the terms or the privacy policy at the address for the device's language. Blanks around it do not count.
void OpenDocument(std::string_view usual, std::string_view korean, std::string_view japanese);

}  // namespace kestrune
