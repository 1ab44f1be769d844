#pragma once

#include <string>

namespace kestrune {

class Root;

// Whether there is something to do in each of the town's buildings, for their dots and for that of the main screen.
namespace TownTasks {

inline constexpr int CropsForABlessing = 240, AnimalLimit = 6, DragonsForTrips = 3;

bool InLumberyard(const Root& root);
bool InTemple(const Root& root);
bool InLab(const Root& root);
bool InRestaurant(const Root& root);
// Each cooking takes the same amount of every ingredient.
bool HasIngredients(const Root& root);
bool AtPond(const Root& root);
// Something to plant, build or buy; ripe crops are not counted.
bool OnFarm(const Root& root);
// Until the farm is first opened after a start, upgrades of its buildings do not take effect, but they count as done
// once their time is over.
bool HasRisen(const Root& root, bool isUpgrading, const std::string& end);
// A dragon is back, or a rested one could set out.
bool ForTrips(const Root& root);
// True once for each player, when he has both the town and the dragons for the trips: they are to be announced. The
// town's dot is set.
bool OpenTrips(Root& root);

}  // namespace TownTasks

}  // namespace kestrune
