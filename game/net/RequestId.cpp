#include "game/net/RequestId.h"

#include <fmt/format.h>

#include "engine/base/Random.h"
#include "engine/base/Settings.h"

namespace kestrune {

std::string DeviceNumber() {
  constexpr std::string_view key = "DeviceNumber";
  if (!Settings::Has(key)) {
    std::string number;
    for (const unsigned char byte : Random::SecureBytes(11)) number += char('0' + byte % 10);
    Settings::SetText(key, number);
    Settings::Flush();
  }
  return Settings::GetText(key);
}

std::string MakeRequestId() {
  std::string id = DeviceNumber();
  for (const unsigned char byte : Random::SecureBytes(11)) id += fmt::format("{:02x}", byte);
  id.resize(32);
  return id;
}

}  // namespace kestrune
