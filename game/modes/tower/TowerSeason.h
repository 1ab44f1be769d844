#pragma once

#include "game/net/requests/Ranking.h"

// Where the player stands in this week's climb, by the server's last answer and the floors that he has won.
namespace kestrune::TowerSeason {

// The player's own record is there, also before the first answer.
TowerRankInfo& Ranks();
// The best floor of the season; 0 before the first win.
int Score();
void RecordWin(int floor);
int TopFloor();
// The floor after the season's best. A new season begins ten floors below the best ever.
int ChallengeFloor();

}  // namespace kestrune::TowerSeason
