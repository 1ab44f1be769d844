#pragma once

#include "game/battle/stage/SectionTrigger.h"

namespace kestrune {

// Starts the fight of a tower floor, once: the banner, then the clock and the bombs.
class TowerTrigger : public SectionTrigger {
  CONTENT(TowerTrigger);

 public:
  void OnTriggerEnter(Collider& other) override;
  void DoTriggerEnter();

 private:
  void TriggerTower();
  void BeginFight();
  void StartTowerTimer();
  Routine TowerBombRoutine();
};

}  // namespace kestrune
