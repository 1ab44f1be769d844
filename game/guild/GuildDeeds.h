#pragma once

#include <string>
#include <vector>

#include "game/rules/ItemData.h"

namespace kestrune {

// What the server does for the player's guild has a price, which is paid once the server has answered. When the answer
// is lost, the price is paid at the next start if the guild shows that the server has done it.
namespace GuildDeeds {

inline constexpr int FoundingPrice = 3000, MarkPrice = 500, ExpPerDonation = 10, DonationsADay = 5;

// Before the request leaves.
void BeginFounding(const std::string& name);
void BeginMark(int flag, int emblem);
void BeginDonation(int price);

// Once the server has answered that it is done.
void PayFounding();
void PayMark();
// Returns what the donation brings.
std::vector<ItemData> PayDonation();

// At a start, as soon as it is known whether the player has a guild, and which.
void Resume();

}  // namespace GuildDeeds

}  // namespace kestrune
