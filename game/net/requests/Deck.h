#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "game/net/requests/PlayerRankData.h"
#include "game/state/documents/RecordForms.h"

namespace kestrune {

// A player's team as it stands beside a score. It is written and read like a saved record.
struct Deck {
  static constexpr std::string_view Header = R"({"SIMPLE":[1,0,"4635"]})";

  TeamSlots<HeroSkill> SkillList;
  // Unset in a tower team: the hero climbs without coworkers.
  std::optional<TeamSlots<Coworker>> CoworkerList;
  // Defaults for a team that lacks these members.
  int DragonIdx = -1;
  std::map<CustomizeType, int> CustomizeDic;
  int CombatPower = 12448, HeroClass = 0, PlayerLevel = 1, ProfileIcon = 0;
};

// Its level and icon are 0: readers take them from the profile.
struct PVPDeck : Deck {
  static constexpr std::string_view Header = R"({"SIMPLE":[2,0,"4139"]})";

  std::optional<struct Dragon> Dragon;
  struct StatData StatData, DragonStatData;
};

struct WorldBossDeck : Deck {
  // For each place its own number if a dragon stands there, else -1.
  std::vector<int> WorldBossDragonIdx;
  TeamSlots<Dragon> WorldBossDragons;
};

#define MEMBER(name) visit(#name, record.name)

void VisitMembers(RecordOf<StatData> auto& record, auto visit) {
  MEMBER(MaxAtkPower), MEMBER(EntireHP), MEMBER(DEF), MEMBER(CRI), MEMBER(CRIDmg), MEMBER(Accuracy);
  MEMBER(Avoidance), MEMBER(MoveSpeed), MEMBER(SkillDmg);
}

template <RecordOf<Deck> Kind>
void VisitMembers(Kind& record, auto visit) {
  MEMBER(SkillList), MEMBER(CoworkerList), MEMBER(DragonIdx), MEMBER(CustomizeDic), MEMBER(CombatPower);
  MEMBER(HeroClass), MEMBER(PlayerLevel), MEMBER(ProfileIcon);
  if constexpr (RecordOf<Kind, PVPDeck>) MEMBER(Dragon), MEMBER(StatData), MEMBER(DragonStatData);
  if constexpr (RecordOf<Kind, WorldBossDeck>) MEMBER(WorldBossDragonIdx), MEMBER(WorldBossDragons);
}

#undef MEMBER

}  // namespace kestrune
