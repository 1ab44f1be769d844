#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// A battle without a stage around it, in a running game: one flat map with obstacles and a gate, on which units of any
// kind can be put to try how they move, fight and look. The ground reaches from 0 to 52 and from 0 to 12; the gate is
// in its middle, and open at first.
class Sandbox {
 public:
  Sandbox();

  // The player's own hero, whom the camera follows.
  Ref<Player> AddHero(Vec2 place);
  // Behind the hero. The dragon has place 0.
  Ref<Player> AddFollower(int followerIdx, int coworkerId);
  Ref<Player> AddDragon(int dragonIdx);
  // Any character, on the player's side or on the other. Both can be hit at once.
  Ref<Player> AddAlly(int characterId, Vec2 place, int level = 1);
  Ref<Player> AddEnemy(int characterId, Vec2 place, int level = 1);

  void OpenGate(bool open);
  // Holds the stick in a direction; no direction lets go of it.
  void Steer(Vec2 direction);
  // Keeps the camera on a place; the size is half the height of what it shows.
  void Watch(Vec2 place, float size);

  Ref<class StageManager> Stage;
  Ref<class StageSection> Section;

 private:
  Ref<Object> ground, lookout;
};

}  // namespace kestrune
