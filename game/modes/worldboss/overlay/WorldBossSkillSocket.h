#pragma once

#include "game/hud/SkillSocket.h"

namespace kestrune {

// A skill button of the fight with the world boss. It has no shine, and works once the fight has begun.
class WorldBossSkillSocket : public SkillSocket {
  CONTENT(WorldBossSkillSocket);

 public:
  void Initialize(int key) override;
  void UpdateCoolDown() override { ShowCoolDown(); }

 private:
  void BindUIEventListener() override;
};

}  // namespace kestrune
