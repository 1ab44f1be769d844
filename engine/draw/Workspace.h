#pragma once

struct SDL_Window;

namespace kestrune {

// Some desktops take the windows of another workspace off the screen, and SDL calls them minimised.
bool IsOnOtherWorkspace(SDL_Window* window);

}  // namespace kestrune
