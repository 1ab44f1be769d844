#pragma once

#include <functional>

#include "engine/scene/Event.h"

namespace kestrune {

class UserData;

// Holds the battle, uploads all that is unsaved, and runs `leave` once the server has accepted it; `leave` must return
// to the boot. When the upload fails, the player is told and the game goes on.
void SaveThen(Action leave);

// The one way out of a running login. After the save, `chooseAccount` writes into the account record who logs in next.
void LeaveAccount(std::function<void(UserData& state)> chooseAccount = {});

// From now on nothing is uploaded. Forgets the settings that belong to the account, and keeps those of the device.
void EndLogin();
// The next boot makes a new guest.
void ClearAccountRecord(UserData& state);

}  // namespace kestrune
