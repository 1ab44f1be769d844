#include "game/app/boot/BootLogger.h"

#include <chrono>

#include "engine/base/Log.h"

namespace kestrune {

namespace {

const auto programStart = std::chrono::steady_clock::now();

}  // namespace

void BootLogger::BootLog() {
  const std::chrono::duration<double> since = std::chrono::steady_clock::now() - programStart;
  Log::Info("[BOOT][{:.2f}] App starting...", since.count());
}

}  // namespace kestrune
