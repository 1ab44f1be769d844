#pragma once

#include "game/battle/stage/SectionTrigger.h"

namespace kestrune {

// The start of a guild raid: ninety seconds against a boss, in which the damage counts. It fires once.
class GuildRaidTrigger : public SectionTrigger {
  CONTENT(GuildRaidTrigger);

 public:
  // The heroes of the other members start nothing.
  void OnTriggerEnter(Collider& other) override;
  void DoTriggerEnter();

 protected:
  virtual void Begin() = 0;
  // The time runs when the banner has played.
  void ShowFightBanner();

 private:
  void StartGuildDungeonTimer();
};

// Introduces its boss first.
class GuildBossTrigger : public GuildRaidTrigger {
  CONTENT(GuildBossTrigger);

 private:
  void Begin() override;
  Routine TriggerGuildBoss();
};

class GuildDungeonTrigger : public GuildRaidTrigger {
  CONTENT(GuildDungeonTrigger);

 private:
  void Begin() override;
};

}  // namespace kestrune
