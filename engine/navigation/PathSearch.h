#pragma once

#include <vector>

class dtNavMeshQuery;

namespace kestrune {

class NavAgent;

// Searches ways for agents, one after the other, with a fixed amount of work in each frame.
class PathSearch {
 public:
  void Add(NavAgent& agent) { waiting.push_back(&agent); }
  void Remove(NavAgent& agent);
  void Run(dtNavMeshQuery& query);

 private:
  // The search of the first agent is under way when `begun` is true.
  std::vector<NavAgent*> waiting;
  bool begun = false;
};

}  // namespace kestrune
