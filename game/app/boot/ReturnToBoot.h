#pragma once

namespace kestrune {

// Fades out, closes every window and starts the game anew from its title. It saves nothing and keeps the login.
void ReturnToBoot();

}  // namespace kestrune
