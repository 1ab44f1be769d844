#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Tasks.h"

namespace kestrune {

// The present time as a public time server tells it.
class NetworkTime {
 public:
  // Unix seconds. Fails when no sensible answer has come after three seconds.
  static Task<std::int64_t> Ask(std::string host, std::string port = "123");

  // Nothing for a reply that no time server would send.
  static std::optional<std::int64_t> Read(std::string_view reply);
};

}  // namespace kestrune
