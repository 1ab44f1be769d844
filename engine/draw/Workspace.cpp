#include "engine/draw/Workspace.h"

#include <SDL.h>
#include <SDL_syswm.h>
#ifdef SDL_VIDEO_DRIVER_X11
#include <X11/Xatom.h>
#endif

#include <algorithm>
#include <span>

namespace kestrune {

#ifdef SDL_VIDEO_DRIVER_X11

bool IsOnOtherWorkspace(SDL_Window* window) {
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return false;
  static void* const library = SDL_LoadObject("libX11.so.6");
  static const auto find = reinterpret_cast<decltype(&XInternAtom)>(SDL_LoadFunction(library, "XInternAtom"));
  static const auto read =
      reinterpret_cast<decltype(&XGetWindowProperty)>(SDL_LoadFunction(library, "XGetWindowProperty"));
  static const auto release = reinterpret_cast<decltype(&XFree)>(SDL_LoadFunction(library, "XFree"));
  if (!find || !read || !release) return false;

  constexpr long Most = 100;
  Display* const display = info.info.x11.display;
  Atom type = 0;
  int bits = 0;
  unsigned long count = 0, rest = 0;
  unsigned char* data = nullptr;
  read(display, info.info.x11.window, find(display, "_NET_WM_STATE", False), 0, Most, False, XA_ATOM, &type, &bits,
       &count, &rest, &data);
  const std::span states(reinterpret_cast<const Atom*>(data), count);
  const bool isMinimised = std::ranges::count(states, find(display, "_NET_WM_STATE_HIDDEN", False));
  if (data) release(data);
  // Without a list of states the window may be minimised, and counts as such.
  return type == XA_ATOM && !isMinimised;
}

#else

bool IsOnOtherWorkspace(SDL_Window*) {
  return false;
}

#endif

}  // namespace kestrune
