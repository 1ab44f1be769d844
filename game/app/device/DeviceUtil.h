#pragma once

#include <string>

#include "engine/device/Device.h"

namespace kestrune {

struct DeviceIdentifier {
  static const std::string& GetIDFV() { return Device::Id(); }
};

struct DeviceUtil {
  // No device of this platform gets the layout for tablets.
  static bool IsIPadLike() { return false; }
};

}  // namespace kestrune
