#pragma once

namespace kestrune {

class GameData;

// The game's own design tables, as far as the server needs them. The first call loads them and belongs to the main
// thread.
const GameData& DesignData();

}  // namespace kestrune
