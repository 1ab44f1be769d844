#pragma once

#include <string>

namespace kestrune {

// Eleven digits that tell this installation from others.
std::string DeviceNumber();

// By it the server knows a repeated request: 32 hexadecimal digits that begin with the device's number.
std::string MakeRequestId();

}  // namespace kestrune
