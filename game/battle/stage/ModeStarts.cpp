#include "game/app/Pending.h"
#include "game/battle/stage/StageManager.h"

// The starts of the tower, the guild's battles and the arena.

namespace kestrune {

void StageManager::StartGuildBoss() {
  PENDING();
  IsGuildBoss = true;
}

void StageManager::StartGuildDungeon() {
  PENDING();
  IsGuildDungeon = true;
}

}  // namespace kestrune
