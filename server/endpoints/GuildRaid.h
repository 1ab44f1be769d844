#pragma once

#include <string_view>

namespace kestrune {

class Call;

// The place of the call's account among its guild at the call's time, counted from 0; -1 when it dealt no damage.
int RankInRaid(const Call& call, std::string_view raid);

}  // namespace kestrune
