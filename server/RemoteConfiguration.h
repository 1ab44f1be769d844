#pragma once

#include <cstdint>

#include "engine/base/Json.h"

namespace kestrune {

// What the client reads first at every start, but for the addresses and archives of this server.
Json MakeRemoteConfiguration(std::int64_t now);

}  // namespace kestrune
