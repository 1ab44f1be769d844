#pragma once

#include <fmt/format.h>

#include <string>

#include "engine/base/Random.h"

namespace kestrune {

// By it the server knows a repeated request.
inline std::string MakeRequestId() {
  std::string id;
  for (const unsigned char byte : Random::SecureBytes(16)) id += fmt::format("{:02x}", byte);
  return id;
}

}  // namespace kestrune
