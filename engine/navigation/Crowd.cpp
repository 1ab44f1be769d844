#include "engine/navigation/Crowd.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

#include "engine/navigation/NavAgent.h"

namespace kestrune {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float LookAhead = 0.8f;
constexpr float CellSize = 2;

int CellOf(float place) {
  return int(std::floor(place / CellSize));
}

// The difference of two directions, from -Pi to Pi.
float Between(float from, float to) {
  return std::remainder(to - from, 2 * Pi);
}

}  // namespace

std::size_t Crowd::BucketOf(int column, int row) const {
  return (unsigned(row) * 2654435761u + unsigned(column)) & (firsts.size() - 2);
}
std::size_t Crowd::BucketOf(Vec2 place) const {
  return BucketOf(CellOf(place.x), CellOf(place.y));
}

void Crowd::Gather(const std::vector<NavAgent*>& agents) {
  // An entry for each bucket, of which there is a power of two, and one for the end of the last.
  firsts.assign(std::bit_ceil(2 * agents.size() + 1) + 1, 0);
  for (const NavAgent* agent : agents) ++firsts[BucketOf(agent->ownPlace) + 1];
  for (std::size_t i = 1; i < firsts.size(); ++i) firsts[i] += firsts[i - 1];

  largestRadius = 0;
  for (const NavAgent* agent : agents) largestRadius = std::max(largestRadius, agent->Radius);

  members.resize(agents.size());
  slots.resize(agents.size());
  // From the last to the first: each bucket fills from its end.
  for (int number = int(agents.size()) - 1; number >= 0; --number) {
    const NavAgent& agent = *agents[number];
    const int slot = --firsts[BucketOf(agent.ownPlace) + 1];
    slots[number] = slot;
    members[slot] = {
        number,           agent.ownPlace,          agent.velocity, agent.Radius, agent.velocity.LengthSquared() > 0.01f,
        agent.GivesWay(), CellOf(agent.ownPlace.y)};
  }
  // Each entry stands at the beginning of its bucket now, one place too far.
  std::shift_left(firsts.begin(), firsts.end(), 1);
  firsts.back() = int(members.size());
}

Crowd::Surroundings Crowd::Around(int number, bool looksAhead) const {
  Surroundings around(members[slots[number]]);
  const Vec2 place = around.own.place;
  const float own = around.own.radius + (looksAhead ? LookAhead : 0), reach = own + largestRadius;
  const int left = CellOf(place.x - reach), right = CellOf(place.x + reach);
  const int bottom = CellOf(place.y - reach), top = CellOf(place.y + reach);
  const auto look = [&](int row, std::size_t firstBucket, std::size_t endBucket) {
    for (int slot = firsts[firstBucket]; slot < firsts[endBucket] && around.count < Surroundings::MostNear; ++slot) {
      const Member& member = members[slot];
      const float near = own + member.radius;
      // Without branches, because the processor could not predict them. Rows may share buckets, so the row is compared,
      // or a member would count twice.
      around.near[around.count] = &member;
      around.count +=
          (member.row == row) & (&member != &around.own) & ((member.place - place).LengthSquared() <= near * near);
    }
  };
  const std::size_t buckets = firsts.size() - 1, columns = std::min(std::size_t(right - left + 1), buckets);
  for (int row = bottom; row <= top; ++row) {
    const std::size_t first = BucketOf(left, row), end = first + columns;
    look(row, first, std::min(end, buckets));
    if (end > buckets) look(row, 0, end - buckets);
  }
  return around;
}

Vec2 Crowd::Surroundings::Steer(Vec2 wanted, Vec2 goal, float mostTurn) const {
  constexpr int MostBlocks = 12;
  struct Block {
    float middle, half;
  };
  Block blocks[MostBlocks];
  int blockCount = 0;

  for (const Member* other : *this) {
    const Vec2 way = other->place - own.place;
    const float distance = way.Length(), clearance = own.radius + other->radius;
    const Vec2 approach = wanted - other->velocity;
    if (distance > clearance + LookAhead || approach.x * way.x + approach.y * way.y <= 0) continue;
    if (Distance(other->place, goal) < clearance) continue;
    const float half = distance > clearance ? std::asin(clearance / distance) : Pi / 2;
    blocks[blockCount++] = {std::atan2(way.y, way.x), half};
    if (blockCount == MostBlocks) break;
  }
  if (blockCount == 0) return wanted;

  const auto isFree = [&](float direction) {
    return std::all_of(blocks, blocks + blockCount, [&](const Block& block) {
      return std::abs(Between(block.middle, direction)) >= block.half - 0.001f;
    });
  };
  const float heading = std::atan2(wanted.y, wanted.x);
  if (isFree(heading)) return wanted;
  const float before = own.walks ? std::atan2(own.velocity.y, own.velocity.x) : heading;
  float best = 0, leastTurn = 1e9f;
  for (int i = 0; i < blockCount; ++i)
    for (const float side : {-1.0f, 1.0f}) {
      const float direction = blocks[i].middle + side * blocks[i].half;
      const float turn = std::abs(Between(heading, direction));
      // Staying on the side taken before keeps it from wavering.
      const float cost = turn + 0.3f * std::abs(Between(before, direction));
      if (turn > mostTurn * Pi / 180 || cost >= leastTurn || !isFree(direction)) continue;
      best = direction;
      leastTurn = cost;
    }
  if (leastTurn == 1e9f) return {};
  return Vec2{std::cos(best), std::sin(best)} * wanted.Length();
}

Vec2 Crowd::Surroundings::Part(float seconds) const {
  constexpr float Firmness = 8, StandingOverlap = 0.6f;
  Vec2 push;
  for (const Member* other : *this) {
    const Vec2 way = own.place - other->place;
    const float distance = way.Length(), clearance = own.radius + other->radius;
    float overlap = clearance - distance;
    if (overlap <= 0) continue;
    float share = 0;
    if (own.walks)
      share = other->walks && other->avoids ? 0.5f : 1;
    else if (!other->walks || !other->avoids) {
      overlap = clearance * StandingOverlap - distance;
      share = other->avoids ? 0.5f : 1;
    }
    if (overlap <= 0 || share == 0) continue;
    // On the very same spot each leaves in its own direction.
    const Vec2 away =
        distance > 0.001f ? way / distance : Vec2{std::cos(float(own.number)), std::sin(float(own.number))};
    push += away * overlap * share;
  }
  return push * std::min(1.0f, Firmness * seconds);
}

bool Crowd::Surroundings::IsTaken(Vec2 goal) const {
  return std::any_of(begin(), end(), [&](const Member* other) {
    const float clearance = own.radius + other->radius;
    return !other->walks && Distance(other->place, goal) < clearance &&
           Distance(own.place, other->place) < clearance * 1.1f;
  });
}

}  // namespace kestrune
