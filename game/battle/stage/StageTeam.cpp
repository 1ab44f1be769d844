#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VFXManager.h"
#include "game/data/CharacterId.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/UserInfo.h"
#include "game/rules/Dungeon.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"

// The player's side: hero, dragon and followers.

namespace kestrune {

namespace {

// What the player has chosen for the battle's mode.
struct Team {
  const std::vector<int>& skills;
  int dragon;
  const std::vector<int>& coworkers;
};

Team TeamOf(const StageManager& stage) {
  static const std::vector<int> nobody;
  const UserData& user = *Root::Instance()->UserData;
  if (stage.IsPVP) return {user.PVPSkillList, user.PVPDragonIdx, user.PVPCoworkerList};
  if (stage.IsGuildDungeon) return {user.GuildSkillList, user.GuildDragonIdx, user.GuildCoworkerList};
  if (stage.IsGuildBoss) return {user.GuildBossSkillList, user.GuildBossDragonIdx, user.GuildBossCoworkerList};
  if (stage.IsTower) return {user.TowerSkillList, user.CurrDragonIdx, nobody};
  return {user.HeroSkillList, user.CurrDragonIdx, user.CoworkerList};
}

Ref<StageSection> FirstSection(const StageManager& stage) {
  return stage.SelectedMap->StageSection.at(0);
}

void PlaceInArena(const StageManager& stage, Player& unit, int index) {
  unit.PlayerSection = FirstSection(stage);
  unit.WarpPos(unit.PlayerSection->PVPMyTeamPos.at(index)->WorldPosition());
}

void ShowNamePlate(Player& hero) {
  const Root& root = *Root::Instance();
  hero.PlayerUI->Show();
  hero.Nickname->SetText(root.UserInfo->Nickname);
  hero.Level->SetText(fmt::format("Lv.{}", root.UserData->PlayerLevel));
}

void EquipSkills(Player& hero, const std::vector<int>& skills) {
  const Root& root = *Root::Instance();
  HeroSkillExecutor& executor = *hero.Get<HeroSkillExecutor>();
  for (int slot = 0; slot < int(skills.size()); ++slot)
    executor.SetSkill(skills[slot] == -1 ? nullptr : root.HeroSkillLoader->GetSkill(skills[slot]), slot);
  root.HUD->UpdateSkillSocket(skills);
}

// Null for a card that the player does not own or the game does not know: the battle begins without that follower.
const Coworker* OwnedCoworker(const StageManager& stage, int id) {
  const auto& cards = Root::Instance()->UserData->CoworkerDic;
  if (const auto card = cards.find(id); card != cards.end() && std::size_t(id) < stage.FollowerPrefab.size())
    return &card->second;
  Log::Warning("Coworker {} is in the team but cannot be spawned", id);
  return nullptr;
}

Routine SpawnSuicideFollowerAfterTime(Ref<StageManager> stage, int followerIdx, int coworkerId) {
  co_await Seconds{2};
  if (!std::ranges::count(Root::Instance()->UserData->CoworkerList, coworkerId)) co_return;
  // A coworker that was equipped anew during the wait has joined already.
  const auto isSame = [=](const Ref<Player>& unit) { return unit && unit->CoworkerID == coworkerId; };
  if (std::ranges::any_of(stage->myTeamList, isSame)) co_return;
  const Coworker* card = OwnedCoworker(*stage, coworkerId);
  if (!card) co_return;
  const Ref<Player> follower = stage->AddFollower(coworkerId, followerIdx, card->LV, followerIdx);
  const Vec3 offset = followerIdx == 2 ? Vec3(0, 2.5f) : Vec3(4 * float(followerIdx) - 2, 1.5f);
  follower->WarpPos(stage->Hero->object->WorldPosition() + offset);
  follower->DissolveController->Appear();
}

}  // namespace

Ref<Player> StageManager::Enlist(Ref<Player> unit, int characterId, int level) {
  unit->IsEnemy = false;
  unit->InitPlayerData(RequiredRow<CharacterData>(characterId), level);
  unit->object->SetLocalScale(unit->CharacterSize);
  std::erase(myTeamList, unit);
  myTeamList.push_back(unit);
  return unit;
}

Ref<Player> StageManager::AddHero(Vec3 position, int level) {
  Hero = PlayerPrefab->Make<Player>(MyTeam.Get());
  Hero->IsHero = Hero->IsLocalPlayer = true;
  Hero->HeroClass = Root::Instance()->UserData->HeroClass;
  Hero->WarpPos(position);
  return Enlist(Hero, CharacterId::Hero, level);
}

Ref<Player> StageManager::AddDragon(int dragonIdx, int level) {
  const TransformationDataContainer& kind = Root::Instance()->TransformationData->DataList.at(dragonIdx);
  const Ref<Player> dragon = PoolManager::Instance()->GetObject<Player>(kind.PlayerPrefab, MyTeam.Get());
  dragon->IsDragon = dragon->IsLocalDragon = true;
  dragon->IsFollower = !IsPVP && !IsTower;
  if (!IsPVP) dragon->FollowTarget = Hero;
  Enlist(dragon, kind.CharacterKey, level);
  if (!IsPVP) dragon->WarpPos(dragon->GetFollowerPos());
  return dragon;
}

Ref<Player> StageManager::AddFollower(int coworkerId, int followerIdx, int level, int buffOrder) {
  const CoworkerData& row = RequiredRow<CoworkerData>(coworkerId);
  const Ref<Player> follower = PoolManager::Instance()->GetObject<Player>(FollowerPrefab.at(coworkerId), MyTeam.Get());
  follower->IsLocalFollower = true;
  follower->FollowTarget = Hero;
  follower->FollowerIdx = followerIdx;
  follower->CoworkerID = coworkerId;
  follower->FollowerBuffCoolDown = row.BuffCoolDown + 2 * float(buffOrder);
  Enlist(follower, row.CharacterKey, level);
  follower->WarpPos(follower->GetFollowerPos());
  return follower;
}

void StageManager::SpawnPlayer() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const Ref<StageSection> section = SelectedMap->StageSection.at(IsNormalStage() ? user.CurrentSection : 0);
  Player& hero = *AddHero(section->PlayerSpawnPoint->WorldPosition(), user.PlayerLevel);
  hero.LoadAttachment();

  if (!IsNormalStage() && !IsDungeon) hero.PlayerSection = section;
  if (IsDungeon && root.DungeonIdx == Dungeon::Treasury) hero.ActivateRangeFx();
  if (IsGuildDungeon) ShowNamePlate(hero);
  if (IsPVP || IsTower) root.HUD->StageUI->UpdateMyRuneUI(user.DragonSwordRuneList, user.FusionRunes);

  if (IsPVP)
    root.CamController->SetFollowTarget(section->CamFocusTransform);
  else
    root.CamController->SetFollowTargetNextFrame(Hero, 2.4f);
  root.CamController->SetDeadZone(0, 0);

  hero.SetHeroNormalSkill(int(user.HeroClass));
  hero.SetDragonSwordSkill(user.DragonSword);
  hero.DissolveController->Appear();
  if (IsPVP)
    UpdateLocalPlayerPVPSkills();
  else
    EquipSkills(hero, TeamOf(*this).skills);
}

const TransformationDataContainer* StageManager::DragonKind() const {
  const Root& root = *Root::Instance();
  const int dragonIdx = TeamOf(*this).dragon;
  if (dragonIdx < 0 || root.UserData->Tutorial < Tutorial::Transform) return nullptr;
  return root.TransformationData->GetData(dragonIdx);
}

void StageManager::SpawnDragon() {
  const Root& root = *Root::Instance();
  const TransformationDataContainer* kind = DragonKind();
  if (!kind) return;

  // A dragon that joins a running battle takes the first slot.
  if (!IsPVP && GetFollower(0, Hero))
    for (int slot = 2; slot >= 0; --slot)
      if (const Ref<Player> follower = GetFollower(slot, Hero)) follower->FollowerIdx = slot + 1;

  Player& dragon = *AddDragon(kind->DragonIdx, root.UserData->DragonLevel);
  if (IsPVP) {
    PlaceInArena(*this, dragon, 0);
    StageUI& overlay = *root.HUD->StageUI;
    overlay.PVPMyDragon->SetData(kind->SkillBtnSkeletonData);
    overlay.PVPMyDragon->Set("idle", true);
    overlay.PVPMyDragonDie->Hide();
  }
  dragon.DissolveController->Appear();
}

void StageManager::SpawnFollower() {
  const int firstSlot = DragonKind() ? 1 : 0;
  int count = 0;
  for (const int id : TeamOf(*this).coworkers) {
    const Coworker* card = id == -1 ? nullptr : OwnedCoworker(*this, id);
    if (!card) continue;
    Player& follower = *AddFollower(id, firstSlot + count, card->LV, count);
    ++count;
    if (IsPVP) PlaceInArena(*this, follower, count);
    follower.DissolveController->Appear();
  }
}

Ref<Player> StageManager::GetFollower(int idx, Ref<Player> followTarget) {
  for (const Ref<Player>& unit : followTarget->IsEnemy ? PVPEnemyList : myTeamList)
    if (unit && unit->IsFollower && unit->FollowTarget == followTarget && unit->FollowerIdx == idx) return unit;
  return {};
}

void StageManager::SpawnSuicidedFollower(Ref<Player> follower, int followerIdx, int coworkerId) {
  std::erase(myTeamList, follower);
  if (coworkerId != -1) StartRoutine(SpawnSuicideFollowerAfterTime(this, followerIdx, coworkerId));
}

void StageManager::StopAIForTutorial() {
  for (const Ref<Player>& unit : myTeamList)
    if (unit && !unit->IsHero) unit->StopAI();
  if (!Hero) return;
  Hero->StopAI();
  Hero->StopNavMesh();
}

void StageManager::StartAIForTutorialEnd() {
  if (!Hero) return;
  CamController& camera = *Root::Instance()->CamController;
  camera.SetFollowTarget(Hero);
  camera.ZoomOut();
  for (const Ref<Player>& unit : myTeamList)
    if (unit && !unit->IsHero) unit->StartAI();
  Hero->ActionState = ActionState::Idle;
  Hero->StartAI();
  Hero->StartNavMesh();
}

void StageManager::StopAllAI() {
  // By value: an interrupted skill may take units off the list.
  const auto stop = [](std::vector<Ref<Player>> units) {
    for (const Ref<Player>& unit : units) {
      if (!unit || unit->IsDead()) continue;
      unit->StopAI();
      unit->StopNavMesh();
    }
  };
  stop(myTeamList);
  stop(PVPEnemyList);
  if (const Ref<StageSection> section = CurrentSection()) stop(section->EnemyList);
}

void StageManager::HealHero() {
  if (!Hero || Hero->IsDead()) return;
  HangEffect(VFXManager::Instance()->AddHealFx(), Hero->object);
  Hero->AddHeal(ToInt64(Hero->EntireHP * 0.5), {});
}

}  // namespace kestrune
