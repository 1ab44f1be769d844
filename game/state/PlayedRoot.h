#pragma once

#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"

namespace kestrune {

// Null also where there is no world: in tools, and for an answer that comes after the end of the game.
inline Root* PlayedRoot() {
  return World::Current() ? Root::Instance() : nullptr;
}

// False for a state that a new login has replaced; it may be gone.
inline bool IsPlayed(const UserData* state) {
  const Root* root = PlayedRoot();
  return root && root->UserData.Get() == state;
}

inline bool IsLoaded(const Root& root) {
  return root.UserData && root.UserData->DataInit;
}

}  // namespace kestrune
