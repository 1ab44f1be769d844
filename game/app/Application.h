#pragma once

#include "engine/draw/Window.h"

namespace kestrune {

// The game as its device sees it.
struct Application {
  // Uses local stand-ins for the store, advertisements and sign-in, each with a simple window for the player.
  static void UseLocalServices();
  // Called when the device pauses, resumes or closes the game. Those for the pause and the end save before they return.
  static Window::Hooks Hooks();
};

}  // namespace kestrune
