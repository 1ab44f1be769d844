#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// A battle without a stage around it: one flat map with obstacles and a gate, on which units of any kind can be put to
// try how they move, fight and look. It makes what a battle needs of the application, too.
class Sandbox {
 public:
  Sandbox();

  // The player's own hero, at the level of a beginner.
  Ref<Player> AddHero(Vec2 place);
  // Behind the hero; 0 is the dragon's place.
  Ref<Player> AddFollower(int followerIdx, int coworkerId);
  Ref<Player> AddEnemy(int characterId, Vec2 place, int level = 1);

  void OpenGate(bool open);
  // Holds the stick in a direction; no direction lets go of it.
  void Steer(Vec2 direction);
  // Steps the world so far, at 60 frames a second.
  void Run(float seconds);

  Ref<class StageManager> Stage;
  Ref<class StageSection> Section;

 private:
  void MakeRoot();
  void MakeStage();
  Ref<Object> Mark(std::string name, Vec2 place);

  Ref<Object> gate;
};

}  // namespace kestrune
