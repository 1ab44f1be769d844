#pragma once

#include <recastnavigation/DetourPathCorridor.h>

#include "engine/navigation/Crowd.h"
#include "engine/navigation/Detour.h"
#include "engine/scene/Component.h"

namespace kestrune {

class NavMesh;

// Walks its object over the navigation mesh. Code that moves the object itself pushes it over the mesh, however far:
// walls and closed gates hold it. Only Warp puts it somewhere else. A disabled agent leaves the object alone. Every
// call is harmless while it is disabled or there is no mesh.
class NavAgent : public Component {
  CONTENT(NavAgent);

 public:
  enum class PathState { None, Complete, Partial, Invalid };

  FIELD(float, Speed, 3.5f);
  // The speed that it gains in a second; with this value it is at full speed at once.
  FIELD(float, Acceleration, 1e8f);
  FIELD(float, Radius, 0.4f);
  // Walks around others and keeps its distance. Those that do not avoid are avoided all the same.
  FIELD(bool, Avoids, true);
  // When it is held up, it goes straight on for a moment, and those who stand there step aside.
  FIELD(bool, Presses);

  NavAgent();

  // May be called every frame: a new way is searched only when the goal gets onto another polygon.
  void SetDestination(Vec2 place);
  Vec2 Destination() const { return destination; }
  void ClearPath();
  bool HasPath() const { return searchedFor && !arrived; }
  // Invalid when the mesh knows no way, or the agent is not on it.
  PathState State() const { return IsOnMesh() ? state : PathState::Invalid; }
  // The next corner of the way; where the agent stands when there is none.
  Vec2 NextCorner() const;
  // It was sent somewhere and has been standing for a moment: others are in its way, or it can get no nearer.
  bool IsHeldUp() const;

  // Stands still and keeps its path.
  void Stop() { stopped = true; }
  void Resume() { stopped = false; }
  // Puts the object there, or at the nearest place of the mesh, and drops the path.
  void Warp(Vec2 place);
  // Where it would end if it were pushed there now.
  Vec2 PushedTo(Vec2 place) const;
  bool IsOnMesh() const { return mesh != nullptr; }

  void OnShow() override;
  void OnHide() override;
  void OnEnabledChanged() override;

 private:
  friend class Crowd;
  friend class Navigation;
  friend class PathSearch;

  // --- In the order of a frame.
  void FollowObject(const NavMesh* current);
  void Walk(const Crowd::Surroundings& around);
  // Whoever comes no nearer in the crowd waits until there is a way ahead again.
  Vec2 GiveWay(const Crowd::Surroundings& around, Vec2 wanted, Vec2 end, float distance);

  bool GivesWay() const;
  bool IsUnderWay() const { return searchedFor && !stopped; }
  void SkipPassed();
  void FindNextCorner(Vec2 end);
  bool Land(Vec2 place);
  void PutObject();
  void TakePath(const dtPolyRef* polygons, int count, bool isPartial);
  Vec2 Place() const { return FromDetour(corridor.getPos()); }
  dtNavMeshQuery& Query() const;

  // The mesh that it stands on.
  const NavMesh* mesh = nullptr;
  // What is left of the way, starting with the polygon that it stands on.
  dtPathCorridor corridor;
  // Where the agent last put the object.
  Vec2 ownPlace;
  Vec2 destination, nextCorner, velocity;
  MeshPlace goal;
  // The goal's polygon when the way was found.
  dtPolyRef searchedFor = 0;
  // Where and when the next corner was found.
  dtPolyRef cornerFrom = 0;
  double cornerFoundAt = 0;
  bool isLastCorner = false;
  int gateStamp = 0;
  PathState state = PathState::None;
  bool stopped = false, arrived = false, searching = false;
  // Shown since the last frame.
  bool isNew = false;
  // --- Kept by GiveWay: the corner that it heads for, how near it came and when.
  Vec2 corner;
  float nearest = 0;
  double nearestAt = 0, restsUntil = 0;
  bool waits = false;
  // When it last walked, or had nowhere to go.
  double freeAt = 0;
  double pressesUntil = 0;
};

}  // namespace kestrune
