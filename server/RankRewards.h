#pragma once

namespace kestrune {

class Call;

// Sends the rewards of the rankings that have ended since the account was last here, by mail.
void PayRankRewards(Call& call);

}  // namespace kestrune
