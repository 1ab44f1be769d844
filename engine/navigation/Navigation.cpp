#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"

namespace kestrune {

void Navigation::Remove(NavAgent& agent) {
  search.Remove(agent);
  std::erase(agents, &agent);
}

void Navigation::Update() {
  const NavMesh* mesh = NavMesh::Current();
  walkers.clear();
  for (NavAgent* agent : agents) {
    agent->FollowObject(mesh);
    if (agent->IsOnMesh()) walkers.push_back(agent);
  }
  if (!mesh || Time::Delta() == 0) return;
  search.Run(*mesh->query);
  crowd.Gather(walkers);
  for (std::size_t i = 0; i < walkers.size(); ++i) walkers[i]->Walk(crowd.Around(int(i), walkers[i]->IsUnderWay()));
}

}  // namespace kestrune
