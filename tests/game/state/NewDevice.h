#pragma once

#include <string>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace kestrune {

// An empty data folder for as long as it lives; what is logged meanwhile goes to `Said`.
class NewDevice {
 public:
  NewDevice() {
    static int count = 0;
    Files::SetDataFolder(former / ("device" + std::to_string(++count)));
  }
  ~NewDevice() { Files::SetDataFolder(former); }

  static Files::Path File(std::string_view name) { return Files::DataFolder() / name; }
  // Turns one bit in the middle of the file.
  static void Damage(std::string_view name) {
    std::string bytes = Files::Read(File(name)).value();
    bytes[bytes.size() / 2] ^= 4;
    Files::Write(File(name), bytes);
  }

  std::string Said;

 private:
  const Files::Path former = Files::DataFolder();
  const Log::Capture capture{[this](Log::Level, std::string_view line) { Said.append(line) += '\n'; }};
};

}  // namespace kestrune
