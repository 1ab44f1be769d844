#include "game/net/ServerLanguage.h"

#include "game/app/Root.h"

namespace kestrune {

std::string_view ServerLanguage() {
  switch (Root::Instance()->DeviceLanguage) {
    case 22: return "jp";
    case 23: return "kr";
    case 39: return "vi";
    case 40: return "cs";
    case 41: return "ct";
    default: return "en";
  }
}

}  // namespace kestrune
