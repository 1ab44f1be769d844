#include "game/guild/raid/RaidParties.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/growth/hero/Costumes.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/net/UserInfo.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr std::size_t MembersTaken = 2, SkillSlots = 5, MostFollowers = 3;
constexpr int MemberDragonLevel = 10;
// The dungeon whose boss is the last of the enemy heroes.
constexpr int RivalsDungeon = 4;

using SkillSource = Ref<Skill> (HeroSkillLoader::*)(int) const;

void EquipSkills(Player& hero, const std::vector<int>& ids, SkillSource source) {
  const HeroSkillLoader& loader = *Root::Instance()->HeroSkillLoader;
  for (std::size_t slot = 0; slot < std::min(ids.size(), SkillSlots); ++slot)
    hero.Get<HeroSkillExecutor>()->SetSkill(ids[slot] < 0 ? Ref<Skill>() : (loader.*source)(ids[slot]), int(slot));
}

Ref<Player> AddMemberHero(StageManager& stage, const GuildMemberData& member, Vec3 position) {
  const Ref<Player> hero = stage.PlayerPrefab->Make<Player>(stage.MyTeam.Get());
  hero->IsHero = true;
  hero->IsLocalPlayer = false;
  hero->HeroClass = member.HeroClass;
  hero->PlayerSection = stage.CurrentSection();
  hero->PlayerUI->Show();
  GuildWidgets::ShowPlain(*hero->Nickname, member.Nickname);
  SetLevelText(*hero->Level, member.PlayerLevel);
  hero->ActivateSpotLight(false);
  hero->WarpPos(position);
  stage.Enlist(hero, CharacterId::Hero, std::max(member.PlayerLevel, 1));
  EquipSkills(*hero, member.HeroSkillList, &HeroSkillLoader::GetSkill);
  hero->SetHeroNormalSkill(int(member.HeroClass));
  hero->SetDragonSwordSkill(member.DragonSword);
  stage.GuildMemberList.push_back(hero);
  hero->LoadAttachment(CostumesOf(member.CostumeDic));
  hero->DissolveController->Appear();
  return hero;
}

Ref<Player> MakeFollower(Ref<Template> kind, Object& team, Ref<Player> leader, int slot) {
  const Ref<Player> unit = PoolManager::Instance()->GetObject<Player>(kind, &team);
  unit->IsFollower = true;
  unit->FollowerIdx = slot;
  unit->FollowTarget = leader;
  unit->PlayerSection = leader->PlayerSection;
  return unit;
}

void JoinLeader(StageManager& stage, Ref<Player> unit, int characterId, int level) {
  stage.Enlist(unit, characterId, level);
  unit->WarpPos(unit->GetFollowerPos());
  unit->DissolveController->Appear();
}

bool AddMemberDragon(StageManager& stage, const GuildMemberData& member, Ref<Player> hero) {
  const auto* kind = member.DragonIdx < 0 ? nullptr : Root::Instance()->TransformationData->GetData(member.DragonIdx);
  if (!kind) return false;
  const Ref<Player> dragon = MakeFollower(kind->PlayerPrefab, *stage.MyTeam, hero, 0);
  dragon->IsDragon = true;
  JoinLeader(stage, dragon, kind->CharacterKey, MemberDragonLevel);
  return true;
}

void AddMemberFollowers(StageManager& stage, const GuildMemberData& member, Ref<Player> hero, int firstSlot) {
  int count = 0;
  for (const int id : member.CoworkerList) {
    const auto* row = Root::Instance()->GameData->GetTableDataByID<CoworkerData>(id);
    if (!row || std::size_t(id) >= stage.FollowerPrefab.size() || count == MostFollowers) continue;
    // A profile holds only the cards of the member's main team.
    const auto card = member.CoworkerDic.find(id);
    const Ref<Player> follower = MakeFollower(stage.FollowerPrefab[id], *stage.MyTeam, hero, firstSlot + count);
    follower->CoworkerID = id;
    follower->FollowerBuffCoolDown = row->BuffCoolDown + 2 * float(count++);
    JoinLeader(stage, follower, row->CharacterKey, card == member.CoworkerDic.end() ? 1 : card->second.LV);
  }
}

void SetUpEnemy(const StageManager& stage, Player& unit, int characterId, Vec3 position, bool waits) {
  unit.IsEnemy = true;
  unit.WarpPos(position);
  unit.InitPlayerData(RequiredRow<CharacterData>(characterId), Root::Instance()->GuildDungeonLevel);
  unit.LookAtTargetPos(stage.Hero->object->WorldPosition());
  unit.Invincible = waits;
  waits ? unit.StopAI() : unit.StartAI();
}

}  // namespace

std::vector<GuildMemberData> RaidParties::ChooseMembers(const std::vector<Held<GuildDungeonRankData>>& ranking,
                                                        const std::vector<GuildMemberData>& members) {
  std::vector<GuildMemberData> taken;
  const auto take = [&](const GuildMemberData& member) {
    if (taken.size() < MembersTaken && !Membership::IsPlayer(member) &&
        !std::ranges::count(taken, member.AccountID, &GuildMemberData::AccountID))
      taken.push_back(member);
  };
  for (const Held<GuildDungeonRankData>& entry : ranking)
    if (const auto member = std::ranges::find(members, entry->Nickname, &GuildMemberData::Nickname);
        member != members.end())
      take(*member);
  std::ranges::for_each(members, take);
  return taken;
}

void RaidParties::SpawnGuildMembers(StageManager& stage, const std::vector<GuildMemberData>& members) {
  for (std::size_t i = 0; i < members.size(); ++i) {
    const Vec3 position = stage.CurrentSection()->GuildMemberPoint.at(i)->WorldPosition();
    const Ref<Player> hero = AddMemberHero(stage, members[i], position);
    AddMemberFollowers(stage, members[i], hero, AddMemberDragon(stage, members[i], hero) ? 1 : 0);
  }
}

void RaidParties::SpawnEnemyHero(StageManager& stage) {
  const Ref<StageSection> section = stage.CurrentSection();
  const int count = int(section->EnemyHeroSets.size());
  for (int i = 0; i < count; ++i) {
    const PVPSet& set = section->EnemyHeroSets[i];
    const Ref<Player> hero = stage.EnemyPlayerPrefab->Make<Player>(stage.EnemyTeam.Get());
    hero->IsHero = true;
    hero->IsBoss = Root::Instance()->GuildDungeonIdx == RivalsDungeon && i + 1 == count;
    hero->HeroClass = set.HeroClass;
    hero->PlayerSection = section;
    // The figure stays a hero's, whichever character row its strength comes from.
    hero->LooksLikeItsRow = false;
    hero->ActivateSpotLight(false);
    SetUpEnemy(stage, *hero, set.EnemyHeroCharKey, section->EnemyHeroPos.at(i)->WorldPosition(), i > 0);
    hero->SetCharacterSize(1.5f * hero->CData->CharacterSize);
    EquipSkills(*hero, set.Skills, &HeroSkillLoader::GetEnemyHeroSkill);
    hero->SetHeroNormalSkill(int(set.HeroClass));
    hero->LoadAttachment(set.CustomSets);

    stage.GuildDungeonEnemyDic[i].push_back(hero);
    stage.EnemyHeros.push_back(hero);
    section->EnemyList.push_back(hero);
    if (hero->IsBoss) stage.Boss.push_back(hero);
  }
}

void RaidParties::SpawnEnemyDragon(StageManager& stage) {
  const std::vector<PVPSet>& sets = stage.CurrentSection()->EnemyHeroSets;
  for (std::size_t i = 0; i < sets.size() && sets[i].Dragon != -1; ++i) {
    const Ref<Player> hero = stage.EnemyHeros.at(i);
    const Ref<Template> kind = Root::Instance()->TransformationData->DataList.at(sets[i].Dragon).PlayerPrefab;
    const Ref<Player> dragon = MakeFollower(kind, *stage.EnemyTeam, hero, 0);
    dragon->IsDragon = true;
    SetUpEnemy(stage, *dragon, sets[i].EnemyDragonCharKey, hero->object->WorldPosition() + Vec3(1.8f, 1.5f), i > 0);
    dragon->object->SetLocalScale(dragon->CharacterSize);
    dragon->Target = stage.Hero;
    stage.EnemyDragons.push_back(dragon);
  }
}

}  // namespace kestrune
