#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

class NavAgent;

// Keeps agents apart. Whoever walks gives way: it heads for the free direction nearest to where it wants to go, or
// waits when there is none. Those who stand hold their ground, unless they stand almost on the same spot.
class Crowd {
 public:
  struct Member {
    int number;
    Vec2 place, velocity;
    float radius;
    bool walks, avoids;
    int row;
  };

  // One agent and those near it.
  class Surroundings {
   public:
    // The velocity to take instead of the wanted one, turned by so many degrees at most.
    Vec2 Steer(Vec2 wanted, Vec2 goal, float mostTurn) const;
    // How far to move away from those that are too close.
    Vec2 Part(float seconds) const;
    // Somebody stands where this one wants to stop, and it can get no closer.
    bool IsTaken(Vec2 goal) const;

   private:
    friend class Crowd;
    explicit Surroundings(const Member& own) : own(own) {}

    const Member& own;
    static constexpr int MostNear = 24;
    const Member* near[MostNear];
    int count = 0;
    auto begin() const { return near; }
    auto end() const { return near + count; }
  };

  // Notes where everybody is. Around takes an agent's index in this list.
  void Gather(const std::vector<NavAgent*>& agents);
  // Without looking ahead, only those that touch the agent are found: enough for one that goes nowhere.
  Surroundings Around(int number, bool looksAhead) const;

 private:
  // The plane is laid out in square cells; the buckets of a row follow one another, and cells far apart may share one.
  std::size_t BucketOf(int column, int row) const;
  std::size_t BucketOf(Vec2 place) const;

  // Sorted by bucket, so that neighbours lie together.
  std::vector<Member> members;
  // The place in `members` where each bucket begins, and that of each agent.
  std::vector<int> firsts, slots;
  float largestRadius = 0;
};

}  // namespace kestrune
