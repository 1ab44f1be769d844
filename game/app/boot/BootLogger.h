#pragma once

namespace kestrune {

struct BootLogger {
  // The first line of the log, with the seconds that the program took to get here.
  static void BootLog();
};

}  // namespace kestrune
