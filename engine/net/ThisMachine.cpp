#include "engine/net/ThisMachine.h"

namespace kestrune {

bool IsThisMachine(std::string_view address) {
  const auto scheme = address.find("://");
  if (scheme == address.npos) return false;
  const std::string_view rest = address.substr(scheme + 3), host = rest.substr(0, rest.find_first_of("/?#"));
  // What stands before an "@" is a user's name, not the host.
  if (host.find('@') != host.npos) return false;
  const std::string_view name = host.substr(0, host.find(':', host.find(']') + 1));
  return name == "127.0.0.1" || name == "localhost" || name == "[::1]";
}

}  // namespace kestrune
