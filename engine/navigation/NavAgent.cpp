#include "engine/navigation/NavAgent.h"

#include <algorithm>
#include <cmath>

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"

namespace kestrune {

REGISTER(NavAgent);

namespace {

// An agent or a goal that is off the mesh is moved onto it from as far away as this.
constexpr float Farthest = 15;
// An object that is moved farther than this in the frame in which it is shown begins at its new place.
constexpr float Leap = 2;
// Differences that come from passing through transforms.
constexpr float Rounding = 1e-3f;

}  // namespace

NavAgent::NavAgent() {
  constexpr int LongestPath = 256;
  corridor.init(LongestPath);
}

dtNavMeshQuery& NavAgent::Query() const {
  return *mesh->query;
}

// --- What game code asks for

void NavAgent::SetDestination(Vec2 place) {
  if (!IsOnMesh()) return;
  if (goal.polygon && place == destination) return;
  destination = place;

  DetourPoint point;
  bool isOver = false;
  if (goal.polygon) Query().closestPointOnPoly(goal.polygon, DetourPoint(place), point, &isOver);
  if (isOver)
    goal.point = point;
  else
    goal = FindOnMesh(Query(), place, Farthest);
  if (!goal.polygon) {
    ClearPath();
    state = PathState::Invalid;
  } else if (goal.polygon != searchedFor) {
    if (!std::exchange(searching, true)) Navigation::Get().Search(*this);
  } else {
    corridor.moveTargetPosition(DetourPoint(goal.point), &Query(), &OpenWays());
  }
}

void NavAgent::ClearPath() {
  if (std::exchange(searching, false)) Navigation::Get().EndSearch(*this);
  goal = {};
  searchedFor = 0;
  arrived = false;
  state = PathState::None;
}

Vec2 NavAgent::NextCorner() const {
  return HasPath() ? nextCorner : Vec2(object->WorldPosition());
}

bool NavAgent::IsHeldUp() const {
  constexpr float Moment = 0.15f;
  return IsOnMesh() && searchedFor && !stopped && Time::Now() - freeAt > Moment;
}

bool NavAgent::GivesWay() const {
  return Avoids && Time::Now() >= pressesUntil;
}

void NavAgent::Warp(Vec2 place) {
  object->SetWorldPosition({place, object->WorldPosition().z});
  if (IsOnMesh()) Land(place);
  object->ForEachInChildren<Collider>([](Collider& collider) { collider.Warp(); });
}

Vec2 NavAgent::PushedTo(Vec2 place) const {
  if (!IsOnMesh()) return place;
  DetourPoint end;
  dtPolyRef passed[16];
  int count = 0;
  Query().moveAlongSurface(corridor.getFirstPoly(), corridor.getPos(), DetourPoint(place), &OpenWays(), end, passed,
                           &count, int(std::size(passed)));
  return FromDetour(end);
}

// --- Frame

void NavAgent::OnShow() {
  if (!IsEnabled()) return;
  Navigation::Get().Add(*this);
  FollowObject(NavMesh::Current());
}

void NavAgent::OnHide() {
  ClearPath();
  mesh = nullptr;
  Navigation::Get().Remove(*this);
}

void NavAgent::OnEnabledChanged() {
  if (IsEnabled() && object->IsShownInTree())
    OnShow();
  else
    OnHide();
}

void NavAgent::FollowObject(const NavMesh* current) {
  const Vec2 place = object->WorldPosition();
  if (mesh != current) {
    ClearPath();
    mesh = current;
    isNew = true;
    if (!mesh || !Land(place)) mesh = nullptr;
    return;
  }
  if (!mesh) return;
  const bool begins = std::exchange(isNew, false);
  if (gateStamp != mesh->gateStamp) {
    gateStamp = mesh->gateStamp;
    // look for another way
    searchedFor = 0;
    if (goal.polygon && !std::exchange(searching, true)) Navigation::Get().Search(*this);
  }
  if (Distance(place, ownPlace) < Rounding) return;
  if (begins && Distance(place, ownPlace) > Leap) {
    Land(place);
    return;
  }
  const Vec2 before = Place();
  corridor.movePosition(DetourPoint(place), &Query(), &OpenWays());
  if (Time::Delta() > 0) velocity = (Place() - before) / Time::Delta();
  PutObject();
}

bool NavAgent::Land(Vec2 place) {
  MeshPlace found = FindOnMesh(Query(), place, Radius);
  if (!found.polygon) found = FindOnMesh(Query(), place, Farthest);
  if (!found.polygon) return false;
  ClearPath();
  corridor.reset(found.polygon, DetourPoint(found.point));
  velocity = {};
  PutObject();
  return true;
}

void NavAgent::PutObject() {
  ownPlace = Place();
  const Vec3 now = object->WorldPosition();
  if (Distance(now, ownPlace) > Rounding / 10) object->SetWorldPosition({ownPlace, now.z});
}

void NavAgent::TakePath(const dtPolyRef* polygons, int count, bool isPartial) {
  searching = false;
  // It may have walked on while the search took several frames.
  const dtPolyRef* start = std::find(polygons, polygons + count, corridor.getFirstPoly());
  count -= int(start - polygons);
  if (count == 0) {
    state = PathState::Invalid;
    searchedFor = 0;
    return;
  }
  DetourPoint end = goal.point;
  if (start[count - 1] != goal.polygon)
    Query().closestPointOnPoly(start[count - 1], DetourPoint(goal.point), end, nullptr);
  corridor.setCorridor(end, start, count);
  cornerFrom = 0;
  state = isPartial ? PathState::Partial : PathState::Complete;
  arrived = false;
  if (goal.polygon != searchedFor) {
    searching = true;
    Navigation::Get().Search(*this);
  }
}

Vec2 NavAgent::GiveWay(const Crowd::Surroundings& around, Vec2 wanted, Vec2 end, float distance) {
  constexpr float MostTurn = 100, MostTurnAfterWait = 45, Patience = 0.6f, Progress = 0.1f;
  if (Time::Now() < restsUntil) return {};
  const bool isOtherCorner = Distance(corner, nextCorner) > Progress;
  waits &= !isOtherCorner;
  const Vec2 way = around.Steer(wanted, end, waits ? MostTurnAfterWait : MostTurn);
  // An agent that finds no way, or only one that leads back, rests for so long: trying one side and the other from
  // frame to frame would look like trembling.
  constexpr float Rest = 0.45f;
  const bool turnsBack = way != wanted && way.x * velocity.x + way.y * velocity.y < 0;
  if (way == Vec2() || turnsBack) {
    restsUntil = Time::Now() + Rest;
    waits |= Time::Now() - nearestAt > Patience;
    return {};
  }
  if (waits || isOtherCorner || distance < nearest - Progress) {
    corner = nextCorner;
    nearest = distance;
    nearestAt = Time::Now();
  }
  waits = Time::Now() - nearestAt > Patience;
  return waits ? Vec2() : way;
}

// At a corner where many polygons meet, a step may lead into an earlier polygon of the way, whose next corner is the
// one just left. An agent that stands at the border of a later polygon goes on from that one.
void NavAgent::SkipPassed() {
  constexpr int Most = 8;
  constexpr float Border = 1e-3f;
  for (int i = std::min(corridor.getPathCount(), Most) - 1; i > 0; --i) {
    const dtPolyRef later = corridor.getPath()[i];
    DetourPoint nearest;
    if (!Query().isValidPolyRef(later, &OpenWays()) ||
        dtStatusFailed(Query().closestPointOnPoly(later, corridor.getPos(), nearest, nullptr)) ||
        Distance(FromDetour(nearest), Place()) > Border)
      continue;
    const std::vector<dtPolyRef> rest(corridor.getPath() + i, corridor.getPath() + corridor.getPathCount());
    const DetourPoint end(FromDetour(corridor.getTarget()));
    corridor.setCorridor(end, rest.data(), int(rest.size()));
    return;
  }
}

// A corner stays right for a while, as long as the agent is not about to reach it or another polygon.
void NavAgent::FindNextCorner(Vec2 end) {
  constexpr float TrustedSeconds = 0.1f, AboutThere = 1;
  if (corridor.getPathCount() == 1) {
    isLastCorner = true;
  } else if (cornerFrom != corridor.getFirstPoly() || Time::Now() > cornerFoundAt + TrustedSeconds ||
             Distance(Place(), nextCorner) < AboutThere) {
    if (cornerFrom != corridor.getFirstPoly()) SkipPassed();
    float corners[3 * 3];
    unsigned char flags[3];
    dtPolyRef polygons[3];
    const int count = corridor.findCorners(corners, flags, polygons, 3, &Query(), &OpenWays());
    nextCorner = count > 0 ? FromDetour(corners) : end;
    isLastCorner = count <= 1;
    cornerFrom = corridor.getFirstPoly();
    cornerFoundAt = Time::Now();
  }
  if (isLastCorner) nextCorner = end;
}

void NavAgent::Walk(const Crowd::Surroundings& around) {
  constexpr float PressTime = 0.6f;
  if (Presses && IsHeldUp()) pressesUntil = Time::Now() + PressTime;
  const bool givesWay = GivesWay();
  const float seconds = Time::Delta();
  const Vec2 place = Place();
  Vec2 wanted;
  float farthest = 0;
  if (IsUnderWay()) {
    const Vec2 end = FromDetour(corridor.getTarget());
    FindNextCorner(end);
    constexpr float Near = 0.02f;
    arrived = Distance(place, end) < Near || (givesWay && around.IsTaken(end));
    if (!arrived) {
      const Vec2 way = nextCorner - place;
      farthest = way.Length();
      const float speed = isLastCorner ? std::min(Speed, std::sqrt(2 * Acceleration * farthest)) : Speed;
      wanted = way.Normalized() * speed;
      if (givesWay) wanted = GiveWay(around, wanted, end, farthest);
    }
  }
  if (!IsUnderWay()) freeAt = Time::Now();
  velocity = MoveTowards(velocity, wanted, Acceleration * seconds);
  Vec2 step = velocity * seconds;
  // From just short of a corner, the next step would head past it into the wall, and slide back. So a step ends a
  // little earlier, or on the corner itself.
  constexpr float Short = 0.02f;
  const float left = farthest - step.Length();
  if (farthest > 0 && left < 0)
    step = step.Normalized() * farthest;
  else if (!isLastCorner && left < Short && Distance(place + step, nextCorner) < Short)
    step = farthest > Short ? step.Normalized() * (farthest - Short) : nextCorner - place;
  if (givesWay) step += around.Part(seconds);
  if (step.LengthSquared() < 1e-10f) return;
  corridor.movePosition(DetourPoint(place + step), &Query(), &OpenWays());
  PutObject();
  if (wanted != Vec2() && ownPlace != place) freeAt = Time::Now();
}

}  // namespace kestrune
