#pragma once

#include <string_view>

namespace kestrune {

class Call;

struct Standing {
  // Counted from 0; -1 without a score.
  int rank = -1;
  double score = 0;
  int league = 0;
};

// Where the call's account stands at the call's time.
Standing StandingOf(const Call& call, std::string_view ranking);

}  // namespace kestrune
