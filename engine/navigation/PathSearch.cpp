#include "engine/navigation/PathSearch.h"

#include "engine/navigation/NavAgent.h"

namespace kestrune {

void PathSearch::Remove(NavAgent& agent) {
  if (!waiting.empty() && waiting.front() == &agent) begun = false;
  std::erase(waiting, &agent);
}

void PathSearch::Run(dtNavMeshQuery& query) {
  constexpr int StepsPerFrame = 200;
  constexpr int LongestPath = 256;
  for (int left = StepsPerFrame; left > 0 && !waiting.empty();) {
    NavAgent& agent = *waiting.front();
    if (!begun) {
      agent.searchedFor = agent.goal.polygon;
      query.initSlicedFindPath(agent.corridor.getFirstPoly(), agent.goal.polygon, agent.corridor.getPos(),
                               DetourPoint(agent.goal.point), &OpenWays(), DT_FINDPATH_ANY_ANGLE);
      begun = true;
    }
    int done = 0;
    const dtStatus status = query.updateSlicedFindPath(left, &done);
    left -= std::max(done, 1);
    if (dtStatusInProgress(status)) return;
    begun = false;
    waiting.erase(waiting.begin());
    dtPolyRef path[LongestPath];
    int count = 0;
    const dtStatus end = query.finalizeSlicedFindPath(path, &count, LongestPath);
    agent.TakePath(path, count, dtStatusDetail(end, DT_PARTIAL_RESULT));
  }
}

}  // namespace kestrune
