#include <cstdlib>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/arena/PVPRankItem.h"
#include "game/battle/stage/BossTrigger.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/RaidStart.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/CharacterId.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/PVPPointData.h"
#include "game/growth/hero/Costumes.h"
#include "game/hud/StageUI.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"

// The battle controller's part in the arena: the player's team against the saved team of Root::PVPEnemyData.

namespace kestrune {

using namespace CurrentBattle;

namespace {

constexpr double BattleSeconds = 60;
// The opponent's spawn points, in their order.
constexpr int HeroPoint = 0, DragonPoint = 1, FirstFollowerPoint = 2;

Skeleton& Judge(const StageManager& stage) {
  return *stage.CurrentSection()->Judge->GetInChildren<Skeleton>();
}

void PlaceOpponent(StageManager& stage, Player& unit, int point) {
  unit.IsEnemy = true;
  unit.IsLocalPlayer = unit.IsLocalDragon = unit.IsLocalFollower = false;
  unit.PlayerSection = stage.CurrentSection();
  unit.WarpPos(unit.PlayerSection->Spawners.at(0)->SpawnData.at(point).spawnPoint->WorldPosition());
}

void ShowOpponent(StageManager& stage, Player& unit) {
  unit.object->SetLocalScale(unit.CharacterSize);
  unit.DissolveController->Appear();
  unit.LookAtTargetPos(stage.Hero->object->WorldPosition());
  stage.PVPEnemyList.push_back(&unit);
}

void SpawnPVPPlayer(StageManager& stage, const PVPPlayerData& data) {
  Player& hero = *(stage.PVPHero = stage.PlayerPrefab->Make<Player>(stage.EnemyTeam.Get()));
  PlaceOpponent(stage, hero, HeroPoint);
  hero.IsHero = true;
  hero.HeroClass = data.HeroClass;
  hero.InitPVPPlayerData(data, RequiredRow<CharacterData>(CharacterId::Hero));
  hero.SetHeroNormalSkill(int(data.HeroClass));
  hero.SetDragonSwordSkill(data.DragonSword);
  hero.LoadAttachment(CostumesOf(data.CustomDic));

  const Ref<HeroSkillExecutor> skills = hero.Get<HeroSkillExecutor>();
  for (int slot = 0; const std::optional<HeroSkill>& card : data.HeroSkills)
    skills->SetSkill(card ? Root::Instance()->HeroSkillLoader->GetSkill(card->ID) : nullptr, slot++);
  Overlay().UpdateEnemyPVPSkillSocket(data, skills);
  Overlay().UpdateEnemyRuneUI(data.DragonSwordRune, data.FusionRunes);
  ShowOpponent(stage, hero);
}

void SpawnPVPDragon(StageManager& stage, const PVPPlayerData& data) {
  StageUI& overlay = Overlay();
  overlay.PVPEnemyDragonDie->Hide();
  overlay.PVPEnemyDragon->object->SetShown(data.DragonIdx != -1);
  if (data.DragonIdx == -1) return;
  const TransformationDataContainer& kind = Root::Instance()->TransformationData->DataList.at(data.DragonIdx);
  overlay.PVPEnemyDragon->SetData(kind.SkillBtnSkeletonData);
  overlay.PVPEnemyDragon->Set("idle", true);

  Player& dragon = *PoolManager::Instance()->GetObject<Player>(kind.PlayerPrefab, stage.EnemyTeam.Get());
  PlaceOpponent(stage, dragon, DragonPoint);
  dragon.IsFollower = false;
  dragon.IsDragon = true;
  dragon.InitPVPDragonData(data, RequiredRow<CharacterData>(kind.CharacterKey));
  ShowOpponent(stage, dragon);
}

void SpawnPVPFollower(StageManager& stage, const PVPPlayerData& data) {
  for (int index = 0; const std::optional<Coworker>& card : data.Coworkers) {
    if (!card || std::size_t(card->ID) >= stage.FollowerPrefab.size()) continue;
    const CoworkerData& row = RequiredRow<CoworkerData>(card->ID);
    Player& follower = *PoolManager::Instance()->GetObject<Player>(stage.FollowerPrefab[row.ID], stage.EnemyTeam.Get());
    PlaceOpponent(stage, follower, FirstFollowerPoint + index);
    follower.FollowerIdx = index;
    follower.FollowTarget = stage.PVPHero;
    follower.CoworkerID = row.ID;
    follower.FollowerBuffCoolDown = row.BuffCoolDown + 2 * float(index++);
    follower.InitPlayerData(RequiredRow<CharacterData>(row.CharacterKey), card->LV);
    follower.Invincible = true;
    ShowOpponent(stage, follower);
  }
}

void SpawnPVPEnemy(StageManager& stage) {
  const Root& root = *Root::Instance();
  const PVPPlayerData& data = *root.PVPEnemyData;
  SpawnPVPPlayer(stage, data);
  SpawnPVPDragon(stage, data);
  SpawnPVPFollower(stage, data);
  for (const Ref<Player>& unit : stage.PVPEnemyList) unit->StopAI();

  StageUI& overlay = Overlay();
  overlay.SetPVPEnemyNickname(data.Nickname);
  overlay.SetPVPEnemyHPFraction(stage.PVPHero);
  overlay.SetPVPMyLevel(root.UserData->PlayerLevel);
  overlay.SetPVPEnemyLevel(data.PlayerLevel);
  overlay.SetPVPEnemyPromotion(data.Promotion);
}

Routine StartPVPRoutine(Ref<StageManager> stage) {
  const Root& root = *Root::Instance();
  root.JoyStick->Locked = true;
  root.JoyStick->Init(-150);
  root.JoyStickCanvas->Hide();
  stage->myTeamList.clear();
  stage->SpawnPlayer();
  // The picture of an earlier battle's dragon must not stay.
  Overlay().PVPMyDragon->SetData(nullptr);
  Overlay().PVPMyDragonDie->Hide();
  stage->SpawnDragon();
  stage->SpawnFollower();
  SpawnPVPEnemy(*stage);
  root.CamController->SetDeadZone(0.15f, 0.15f);
  co_await NextFrame{};

  Overlay().SetPVPMyHPFraction(stage->Hero);
  for (const Ref<Player>& unit : stage->myTeamList) unit->StopAI();
  Judge(*stage).Set("idle", true);
}

void BeginFight(StageManager& stage) {
  stage.CurrentSection()->Judge->Hide();
  // The trigger sets the speed and the view that the player has chosen, and starts the music.
  stage.CurrentSection()->SectionTrigger->Get<BossTrigger>()->DoTriggerEnter();
  for (const auto* team : {&stage.myTeamList, &stage.PVPEnemyList})
    for (const Ref<Player>& unit : *team) unit->StartAI();
  StageUI& overlay = Overlay();
  overlay.ActivateGoldEarning(false);
  overlay.StartStageTimer(BattleSeconds, {&stage, Outcomes::ArenaTimeOut});
}

Routine StartPVPCombatRoutine(Ref<StageManager> stage) {
  if (stage->ShouldShowDishSelect()) co_await ChooseDish();
  Judge(*stage).Set("start");
  Judge(*stage).Queue("off");
  co_await Seconds{0.8f};
  Overlay().ActivateFight({stage.Get(), [stage] { BeginFight(*stage); }});
}

// The points at stake, from the last row whose range holds the gap between the ranks, else from the table's last.
int Points(int PVPPointData::* againstLower, int PVPPointData::* againstHigher) {
  const int mine = ArenaRanks().myData->Rank, theirs = Root::Instance()->PVPEnemyData->Rank;
  const std::int64_t gap = std::abs(std::int64_t(mine) - theirs);
  const TableView<PVPPointData> table = Root::Instance()->GameData->TableDataDic<PVPPointData>();
  const PVPPointData* row = &RequiredRow<PVPPointData>(table.size() - 1);
  for (const PVPPointData& each : table)
    if (each.MinRankGap <= gap && gap <= each.MaxRankGap) row = &each;
  return row->*(mine != -1 && theirs >= mine ? againstLower : againstHigher);
}

}  // namespace

void StageManager::StartPVPStage() {
  IsPVP = IsStartFromFirst = true;
  LoadMap("Map/PVPMap");
  CurrentSectionIndex = -1;
  SelectedMap->CurrentSection = SelectedMap->StageSection.at(0);
  StageUI& overlay = Overlay();
  overlay.StageSection->object->Hide();
  overlay.ChallengeStageBtn->Hide();
  TransformationCoin = 30;
  overlay.UpdateTransformationCoinText(TransformationCoin);
  overlay.SetStageName(*SelectedMap);
  StartRoutine(StartPVPRoutine(this));
}

void StageManager::StartPVPCombat() {
  StartRoutine(StartPVPCombatRoutine(this));
}

void StageManager::UpdateLocalPlayerPVPSkills() {
  const Root& root = *Root::Instance();
  const Ref<HeroSkillExecutor> skills = Hero->Get<HeroSkillExecutor>();
  for (int slot = 0; const int id : root.UserData->PVPSkillList)
    skills->SetSkill(id == -1 ? nullptr : root.HeroSkillLoader->GetSkill(id), slot++);
  Overlay().UpdateMyPVPSkillSocket(skills);
}

int StageManager::GetPVPWinPoint() const {
  return Points(&PVPPointData::HighRankWinPt, &PVPPointData::LowRankWinPt);
}

int StageManager::GetPVPLosePoint() const {
  return Points(&PVPPointData::HighRankLosePt, &PVPPointData::LowRankLosePt);
}

}  // namespace kestrune
