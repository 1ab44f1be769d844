#include "engine/device/Device.h"

#include <SDL.h>
#include <fmt/format.h>
#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace kestrune {

namespace {

bool wantsToQuit = false;

utsname Names() {
  utsname names{};
  uname(&names);
  return names;
}

std::string ReadId() {
  const Files::Path path = Files::DataFolder() / "device.id";
  if (const auto id = Files::Read(path); id && id->size() == 32) return *id;
  std::string id;
  for (const char byte : Random::SecureBytes(16)) id += fmt::format("{:02x}", static_cast<unsigned char>(byte));
  Files::Write(path, id);
  return id;
}

}  // namespace

std::string Device::Name() {
  return Names().nodename;
}

std::string Device::Model() {
  const std::string model = Files::Read("/sys/devices/virtual/dmi/id/product_name").value_or("");
  return model.empty() ? Names().machine : model.substr(0, model.find('\n'));
}

std::string Device::System() {
  const utsname names = Names();
  return std::string(names.sysname) + ' ' + names.release;
}

const std::string& Device::Id() {
  static const std::string id = ReadId();
  return id;
}

std::string Device::Language() {
  SDL_Locale* const locales = SDL_GetPreferredLocales();
  std::string language = "en";
  if (locales && locales->language) {
    language = locales->language;
    if (locales->country) language += std::string("_") + locales->country;
  }
  SDL_free(locales);
  return language;
}

float Device::Battery() {
  int percent = -1;
  SDL_GetPowerInfo(nullptr, &percent);
  return percent < 0 ? 1 : float(percent) / 100;
}

bool Device::HasKeyboard() {
  return !SDL_HasScreenKeyboardSupport();
}

void Device::ReleaseUnusedMemory() {
  malloc_trim(0);
}

void Device::GiveBackLargeBlocks() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 2 << 20);
  // Twice the threshold above, so that small blocks come and go without a call to the system. The C library sees to
  // that by itself, but only until one of the thresholds is set.
  mallopt(M_TRIM_THRESHOLD, 4 << 20);
#endif
}

void Device::WorkUnseen() {
  setenv("SDL_VIDEODRIVER", "offscreen", true);
  setenv("SDL_AUDIODRIVER", "dummy", true);
  setenv("SDL_NO_SIGNAL_HANDLERS", "1", true);
}

void Device::KeepScreenOn() {
  SDL_DisableScreenSaver();
}

bool Device::OpenAddress(const std::string& address) {
  // A browser may outlive the game, and must not inherit its open files: one is the lock on the player's folder.
  close_range(STDERR_FILENO + 1, ~0u, CLOSE_RANGE_CLOEXEC);
  // A program without a window opens no browser.
  for (const char* start : {"https://", "http://", "market://"})
    if (address.starts_with(start)) return SDL_WasInit(SDL_INIT_VIDEO) && !SDL_OpenURL(address.c_str());
  Log::Warning("Not an address to open: \"{}\"", address);
  return false;
}

void Device::Quit() {
  wantsToQuit = true;
}

bool Device::TakeQuitRequest() {
  return std::exchange(wantsToQuit, false);
}

}  // namespace kestrune
