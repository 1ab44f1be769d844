#pragma once

#include "engine/skeleton/PlayedAnimation.h"

namespace kestrune {

class Player;

// How battles end, in every mode. Each outcome first asks the controller whether the battle is still open, so that of
// two that come together only the first pays, posts and loads.
namespace Outcomes {

// To be called at the moment of death. A hero's result is shown after the death animation.
void OnBossDie(Player& boss);
void OnHeroDie(Player& hero, PlayedAnimation death);
void OnEnemyHeroDie(Player& hero, PlayedAnimation death);

// The time for a boss of a normal stage is over.
void BossTimeOut();
// The time in the arena is over: the hero with more hit points wins, on a tie the player's.
void ArenaTimeOut();
// Goes back to the stage in five seconds, and opens the dungeon list and the defeat window there.
void LeaveLostDungeon();
// The floor's last enemy has fallen. Its boss may have decided the fight before.
void OnFloorCleared();
// The time for a floor is over.
void TowerTimeOut();
// The time for a raid is over.
void GuildTimeOut();

// Stops all AI and the timer.
void StopFight();
// Stops all AI, and shows the message over a picture that loses its colours.
void ShowDefeat(int text);

}  // namespace Outcomes

}  // namespace kestrune
