#pragma once

namespace kestrune {

// Both ask the server for the ranks first, and open their lobby with its answer.
void EnterArena();
void EnterWorldBoss();

}  // namespace kestrune
