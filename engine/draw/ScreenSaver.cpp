#include "engine/draw/ScreenSaver.h"

#include <SDL.h>
#include <SDL_syswm.h>

namespace kestrune {

void AllowScreenSaver([[maybe_unused]] SDL_Window* window) {
  SDL_EnableScreenSaver();
#ifdef SDL_VIDEO_DRIVER_X11
  // Where the desktop has no service for it, SDL has suspended the X server's own screen saver, and never resumes it.
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  using Suspend = void (*)(Display*, Bool);
  static const auto suspend =
      reinterpret_cast<Suspend>(SDL_LoadFunction(SDL_LoadObject("libXss.so.1"), "XScreenSaverSuspend"));
  if (suspend) suspend(info.info.x11.display, False);
#endif
}

}  // namespace kestrune
