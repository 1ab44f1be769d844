#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/ItemData.h"

namespace kestrune {

struct DragonTripData;
struct TripDragon;

// The rules of the dragons' trips. A dragon is free, travelling, back and waiting for the claim, or resting.
namespace Trips {

inline constexpr int Seconds = 14400, UnitSeconds = 300, Units = Seconds / UnitSeconds, ExpPerUnit = 1500;

// Null for a dragon without a record, and for a free region.
TripDragon* Find(int dragon);
TripDragon* DragonIn(int region);
// False for a dragon that the table excludes from trips.
bool TakesPart(int dragon);
bool IsFree(const TripDragon& dragon);
// Some dragon of the player's could set out now.
bool HasFreeDragon();
// The experience that its level asks for; 0 at the highest.
int ExpToLeave(const TripDragon& dragon);

void Send(TripDragon& dragon, int region);
// Grants the region's rewards, sends the dragon to rest and adds its experience.
std::vector<ItemData> Claim(TripDragon& dragon, const DragonTripData& region);
void AddExpToDragon(TripDragon& dragon, int exp);

}  // namespace Trips

}  // namespace kestrune
