#include "game/net/requests/GuildMemberData.h"

#include "game/net/requests/Profile.h"
#include "game/state/Records.h"
#include "game/state/StateTables.h"

namespace kestrune {

void GuildMemberData::ReadProfile(const Profile& profile) {
  profile.ReadClass(HeroClass);
  profile.Read("PlayerLevel", PlayerLevel);
  profile.Read("EquippedList", EquippedList);
  profile.Read("GuildCoworkerList", CoworkerList);
  profile.Read("GuildSkillList", HeroSkillList);
  profile.Read("DragonRelicList", DragonRelicList);
  profile.Read("DragonSwordRuneList", DragonSwordRuneList);
  profile.Read("CurrDragonIdx", DragonIdx);
  profile.Read("DragonLevel", DragonLevel);
  profile.Read("DragonSword", DragonSword);
  if (profile.Read("EquippedHeroSkill", HeroSkillDic)) InitEach(HeroSkillDic);
  if (profile.Read("EquippedCoworker", CoworkerDic)) InitEach(CoworkerDic);
  // Relics are stored with `LV` and `Exp`, so they need no InitEach.
  profile.Read("EquippedDragonRelics", EquippedDragonRelics);
  profile.Read("MembershipStar", MembershipStar);
  if (profile.Read("Dragons", Dragons)) InitEach(Dragons, StateTables::OfRoot());
  CostumeDic = profile.ReadCostumes();
  if (profile.Read("Equipments", Equipments)) InitEach(Equipments);
}

}  // namespace kestrune
