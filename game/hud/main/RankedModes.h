#pragma once

#include <functional>

namespace kestrune {

// Both ask the server for the ranks first, and open their lobby with its answer. Whoever wants more than the arena's
// lobby opens it himself.
void EnterArena(std::function<void()> open = {});
void EnterWorldBoss();

}  // namespace kestrune
