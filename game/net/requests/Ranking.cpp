#include "game/net/requests/Ranking.h"

#include "game/app/Pending.h"

namespace kestrune {

void PVPRankInfo::LoadRank(const Json&, const Json&, int, std::int64_t, int) {
  PENDING();
}

void WorldBossRankInfo::LoadRank(const Json&, std::int64_t, int) {
  PENDING();
}

void WorldBossWeeklyRankInfo::LoadRank(const Json&, std::int64_t, int) {
  PENDING();
}

}  // namespace kestrune
