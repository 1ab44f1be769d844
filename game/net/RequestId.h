#pragma once

#include <string>

namespace kestrune {

// Eleven digits that tell this installation from others.
std::string DeviceNumber();

// An id by which the server recognises a repeated request: 32 hexadecimal digits, the device's number first.
std::string MakeRequestId();

}  // namespace kestrune
