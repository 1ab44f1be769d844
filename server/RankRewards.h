#pragma once

namespace kestrune {

class Call;
struct Standing;

// Sends the rewards of the rankings that have ended since the account was last here, by mail.
void PayRankRewards(Call& call);
// The mail for a day in the arena that ended with this standing.
void PostArenaReward(Call& call, const Standing& arena);

}  // namespace kestrune
