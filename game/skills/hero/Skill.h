#pragma once

#include "engine/scene/DataAsset.h"

namespace kestrune {

class Player;

// What a unit can cast. All units that have the skill share it, so it holds nothing of a cast.
class Skill : public DataAsset {
  CONTENT(Skill);

 public:
  FIELD(float, CoolDownTime, 10);

  virtual float GetCoolDown() const { return CoolDownTime; }
  // Starts a cast and returns at once. The cast ends by leaving the unit's Skill state.
  virtual void Execute(Player&) const {}
  virtual void ReturnToIdle(Player& executor, bool isLoop) const;
};

}  // namespace kestrune
