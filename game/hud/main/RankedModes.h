#pragma once

#include <functional>

namespace kestrune {

// Both ask the server for the ranks first, and open their lobby with its answer. `open` runs in place of opening the
// arena's lobby.
void EnterArena(std::function<void()> open = {});
void EnterWorldBoss();

}  // namespace kestrune
