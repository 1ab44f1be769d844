#pragma once

namespace kestrune {

// What a game log tells of.
enum class GameLog {
  Login,
  PlayerLevelUp,
  BoxLevelUp,
  DragonLevelUp,
  DragonSwordLevelUp,
  DragonSwordGet,
  Asset,
  AutoSave,
  PlayerDie,
  Mail,
  GuildJoin,
  Boss,
  NickChange,
  DelegateGuildMaster,
  TempleCard,
};

}  // namespace kestrune
