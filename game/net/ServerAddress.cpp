#include "game/net/ServerAddress.h"

#include "engine/net/ThisMachine.h"

namespace kestrune {

std::string SecureAddress(std::string_view address) {
  const bool plain = address.starts_with("http://") || address.starts_with("ws://");
  std::string used(address);
  if (plain && !IsThisMachine(address)) used.insert(used.find(':'), 1, 's');
  return used;
}

}  // namespace kestrune
