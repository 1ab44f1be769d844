#pragma once

namespace kestrune {

class Root;

// Makes of the root's new player one who has come so far (stage x 10 + section, or further), with what the game's own
// rules give on the way. `variety` chooses among classes and looks; the rest goes by chance.
void GrowHero(Root& root, int progress, int variety);

}  // namespace kestrune
