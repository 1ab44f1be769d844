#include "game/net/ServerAddress.h"

namespace kestrune {

std::string SecureAddress(std::string_view address) {
  const auto scheme = address.find("://");
  if (scheme == address.npos) return std::string(address);
  const std::string_view host = address.substr(scheme + 3);
  // What stands before an "@" is a user's name, not the host.
  const std::string_view authority = host.substr(0, host.find_first_of("/?#"));
  const std::string_view name = authority.find('@') == host.npos ? authority.substr(0, authority.find(':')) : "";
  const bool plain = address.starts_with("http://") || address.starts_with("ws://");
  if (!plain || name == "127.0.0.1" || name == "localhost") return std::string(address);
  return std::string(address.substr(0, scheme)) + "s" + std::string(address.substr(scheme));
}

}  // namespace kestrune
