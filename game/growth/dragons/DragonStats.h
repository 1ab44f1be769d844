#pragma once

namespace kestrune {

struct GuildMemberData;

// What a dragon fights with, apart from passing buffs. Chances are in percent.
struct DragonStats {
  double ATK = 0, HP = 0, DEF = 0;
  float CRI = 0, CRIDmg = 0, Avoidance = 0, Accuracy = 0;

  // What a dragon has by its level alone; all 0 for an unknown dragon.
  static DragonStats AtLevel(int dragonIdx, int level);
  // The dragon in use with its training, and the relics' share of attack, hit points and defence.
  static DragonStats Trained();
  // The same for the dragon of another player.
  static DragonStats TrainedBy(const GuildMemberData& player);
  // Trained(), with the points that relics add to the critical damage and the chances.
  static DragonStats InBattle();
};

}  // namespace kestrune
