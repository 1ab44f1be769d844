#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"

namespace kestrune {

// Makes a decoy of the unit on its object: enemies that attack the hero turn on it instead, until it lets them go.
class ScareCrow : public Component {
  CONTENT(ScareCrow);

 public:
  void StartAggro(Ref<Player> hero, float aggroDistance);
  void AddToAggroTargetList(Ref<Player> enemy);
  static void AddAggroSpeech(Player& enemy);
  // Makes the enemies that it has drawn attack the hero again. Also called when the scarecrow is hidden.
  void StopAggro();

  void OnCreate() override { player = Get<Player>(); }
  void OnHide() override { StopAggro(); }

 private:
  Routine AggroRoutine();
  void Pull(const std::vector<Ref<Player>>& enemies);

  Ref<Player> player, executor;
  std::vector<SameUnit> aggroTargets;
  float aggroDist = 0;
  RoutineHandle aggroRoutine;
};

}  // namespace kestrune
