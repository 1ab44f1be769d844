#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/net/requests/PlayerRankData.h"

namespace kestrune {

// What other players' games send may be newer, older or forged. These turn it into what this game can show and fight:
// an id without a row becomes an empty slot, a list is cut to its slots, a number is brought into its range.
namespace ForeignData {

inline constexpr std::size_t SkillSlots = 5, CoworkerSlots = 3, DragonSlots = 4, RuneSlots = 6;

// Short, on one line, and without markup.
std::string Name(std::string_view name);
int Level(int level);
int ProfileIcon(int icon);
int Promotion(int promotion);
// These two give -1 for none.
int DragonIdx(int dragon);
int Sword(int sword);

// Records come back ready to play.
TeamSlots<HeroSkill> Skills(TeamSlots<HeroSkill> skills);
TeamSlots<Coworker> Coworkers(TeamSlots<Coworker> coworkers);
TeamSlots<Dragon> Dragons(TeamSlots<Dragon> dragons);
std::vector<FusionRune> FusionRunes(std::vector<FusionRune> runes);
std::vector<int> Runes(std::vector<int> runes);
StatData Stats(StatData stats);

}  // namespace ForeignData

}  // namespace kestrune
