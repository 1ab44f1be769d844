/*
 * Picks one of three addresses by the device's language, trims it and opens it.
 */
#include "game/social/Documents.h"

#include "engine/device/Device.h"
#include "game/app/Root.h"
#include "game/app/device/Language.h"

namespace kestrune {

void OpenDocument(std::string_view usual, std::string_view korean, std::string_view japanese) {
  constexpr std::string_view blanks = " \t\r\n";
  const int language = Root::Instance()->DeviceLanguage;
  std::string address(language == Language::Korean ? korean : language == Language::Japanese ? japanese : usual);
  // If there are only blanks, the search gives npos, and npos + 1 wraps to 0, so the whole text is
  // erased.
  address.erase(address.find_last_not_of(blanks) + 1);
  address.erase(0, address.find_first_not_of(blanks));
  Device::OpenAddress(address);
}

}  // namespace kestrune
