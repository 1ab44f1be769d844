#pragma once

struct SDL_Window;

namespace kestrune {

// Lets the screen go dark and lock itself until SDL_DisableScreenSaver.
void AllowScreenSaver(SDL_Window* window);

}  // namespace kestrune
