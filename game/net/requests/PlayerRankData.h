#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "game/data/CustomizeType.h"
#include "game/data/HeroClass.h"
#include "game/net/requests/StatData.h"
#include "game/state/Cards.h"
#include "game/state/Dragon.h"
#include "game/state/FusionRune.h"

namespace kestrune {

class Profile;

// The places of a team; some may be empty.
template <class T>
using TeamSlots = std::vector<std::optional<T>>;

// The player's own cards and dragons; what is not owned is an empty slot.
template <class Record>
TeamSlots<Record> OwnedCards(const std::vector<int>& ids, const std::map<int, Record>& owned) {
  TeamSlots<Record> cards;
  for (const int id : ids) cards.push_back(owned.contains(id) ? std::optional(owned.at(id)) : std::nullopt);
  return cards;
}
std::optional<Dragon> OwnedDragon(int idx);

// Another player in a rank list. `Read` takes one entry of the server's list and gives false for one that brings no
// team; such a player is left out. `ReadProfile` adds what only the profile tells.
class PlayerRankData {
 public:
  std::string AccountID, Nickname;
  double Score = 0;
  int PlayerLevel = 0, Rank = -1, DragonIdx = 0, CombatPower = 0, ProfileIcon = 0, MembershipStar = 0;
  std::map<CustomizeType, int> CustomDic;
  enum HeroClass HeroClass = HeroClass::Novice;
  // The player's own record follows the costumes that the player wears.
  bool WearsOwnLook = false;

  const std::map<CustomizeType, int>& Look() const;
  // 0 for an id that is no number.
  int AccountNumber() const;
  // Only account, name, score and rank; false, with a log line, when one of them is missing.
  bool ReadPlace(const Json& entry);
};

class TowerRankData : public PlayerRankData {
 public:
  TeamSlots<HeroSkill> HeroSkills;

  bool Read(const Json& entry);
};

// A player who is ranked with the whole team. Only the arena's entries bring the stats.
class TeamRankData : public PlayerRankData {
 public:
  TeamSlots<Coworker> Coworkers;
  TeamSlots<HeroSkill> HeroSkills;
  StatData CharacterStatData, DragonStatData;
};

class StageRankData : public TeamRankData {
 public:
  bool Read(const Json& entry);
};

class KillRankData : public TeamRankData {
 public:
  bool Read(const Json& entry);
};

class ConsumeRankData : public PlayerRankData {
 public:
  bool Read(const Json& entry) { return ReadPlace(entry); }
  void ReadProfile(const Profile& profile);
};

class PVPPlayerData : public TeamRankData {
 public:
  int MyLeague = 0, DragonSword = 0, Promotion = 0;
  std::optional<struct Dragon> Dragon;
  std::vector<FusionRune> FusionRunes;
  std::vector<int> DragonSwordRune;
  // An opponent for practice, whom no player stands behind.
  bool IsDummyData = false;

  bool Read(const Json& entry);
  void ReadProfile(const Profile& profile);
};

class WorldBossRankData : public TeamRankData {
 public:
  TeamSlots<Dragon> WorldBossDragons;

  bool Read(const Json& entry, bool weekly);
  // Those that the player has chosen for the world boss.
  void TakeOwnDragons();
};

}  // namespace kestrune
