#pragma once

#include <vector>

#include "engine/navigation/Crowd.h"
#include "engine/navigation/PathSearch.h"
#include "engine/scene/World.h"

namespace kestrune {

class NavAgent;

// Moves all agents, after the frame calls of components.
class Navigation : public System {
 public:
  Navigation() { current = this; }
  static Navigation& Get() { return *current; }

  void Update() override;
  void Add(NavAgent& agent) { agents.push_back(&agent); }
  void Remove(NavAgent& agent);
  void Search(NavAgent& agent) { search.Add(agent); }
  void EndSearch(NavAgent& agent) { search.Remove(agent); }

 private:
  static inline Navigation* current = nullptr;

  // All, and those that stand on the mesh in this frame.
  std::vector<NavAgent*> agents, walkers;
  Crowd crowd;
  PathSearch search;
};

}  // namespace kestrune
