#pragma once

#include "engine/draw/Window.h"

namespace kestrune {

// The game as its device sees it.
struct Application {
  // Stand-ins for the store, advertisements and sign-in, which can be seen and used.
  static void UseLocalServices();
  // What the device does with the game. Everything is saved when these return.
  static Window::Hooks Hooks();
};

}  // namespace kestrune
