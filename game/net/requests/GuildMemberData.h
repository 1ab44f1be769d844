#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "game/data/CustomizeType.h"
#include "game/data/HeroClass.h"
#include "game/state/Cards.h"
#include "game/state/Dragon.h"
#include "game/state/Equipment.h"

namespace kestrune {

class Profile;

// A member of a guild, or any other player whom a window shows with all that they wear and lead.
struct GuildMemberData {
  int AccountID = 0;
  std::string Nickname;
  int Point = 0;
  std::int64_t LastLoginTime = 0;
  // 1 the master, 2 an ordinary member.
  int MemberType = 0;

  // --- From the profile. Places hold ids, -1 when empty; another player's lists may have any length.
  int PlayerLevel = 0;
  enum HeroClass HeroClass = HeroClass::Novice;
  std::vector<int> EquippedList = std::vector(9, -1);
  // The team for the guild's fights.
  std::vector<int> CoworkerList = std::vector(3, -1), HeroSkillList = std::vector(5, -1);
  std::vector<int> DragonRelicList = std::vector(6, -1), DragonSwordRuneList = std::vector(6, -1);
  int MembershipStar = 0;
  std::vector<Equipment> Equipments;
  std::map<int, HeroSkill> HeroSkillDic;
  std::map<int, Coworker> CoworkerDic;
  std::map<int, DragonRelic> EquippedDragonRelics;
  // All dragons share their level.
  int DragonIdx = 0, DragonLevel = 1, DragonSword = -1;
  std::vector<Dragon> Dragons;
  std::map<CustomizeType, int> CostumeDic;

  // --- Filled only by the windows that show them.
  std::vector<double> Stat;
  int Promotion = 0, CombatPower = 0;
  std::vector<EquipmentSlotData> EquipmentSlotDatas;

  // What the profile lacks or has in a wrong form stays as it is.
  void ReadProfile(const Profile& profile);
};

}  // namespace kestrune
