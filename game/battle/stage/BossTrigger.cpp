#include "game/battle/stage/BossTrigger.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Rect.h"
#include "game/app/Root.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

REGISTER(BossTrigger);

void BossTrigger::OnTriggerEnter(Collider& other) {
  if (IsEnteredBy(other)) DoTriggerEnter();
}

void BossTrigger::DoTriggerEnter() {
  triggered = true;
  StartRoutine(EndWhenLeft());
  if (!MidBossTrigger && DungeonTirgger) return StartDungeonEncounter();
  if (!MidBossTrigger && PVPTrigger) return StartPVPEncounter();

  StageManager& stage = *StageManager::Instance();
  const Ref<Player> boss = stage.Boss.at(MidBossTrigger ? 0 : 1);
  StartRoutine(MidBossTrigger ? MidBossIntro(boss) : StageBossIntro(boss));
  stage.IsBossStage = true;
  stage.Hero->HealthBar->UpdateHealthBar(stage.Hero->HP);
}

Routine BossTrigger::EndWhenLeft() {
  std::vector<Ref<Player>> bosses = StageManager::Instance()->Boss;
  std::erase(bosses, nullptr);
  co_await Until{[bosses = std::move(bosses)] { return std::ranges::count(bosses, nullptr) > 0; }};
  object->Destroy();
}

Routine BossTrigger::MidBossIntro(Ref<Player> boss) {
  switch (boss->CData->ID) {
    case CharacterId::GoblinKing: return TriggerGoblinBossAnim(boss);
    case CharacterId::SpiderQueen: return TriggerSpiderBossAnim(boss);
    default: return TriggerMidBossAnim(boss);
  }
}

Routine BossTrigger::StageBossIntro(Ref<Player> boss) {
  switch (boss->CData->ID) {
    case CharacterId::Golem: return TriggerGolemBossAnim(boss);
    case CharacterId::Reaper: return TriggerReaperAnim(boss);
    case CharacterId::Troll: return TriggerTrollBossAnim(boss);
    case CharacterId::Kraken: return TriggerKrakenBossAnim(boss);
    default: return TriggerBossAnim(boss);
  }
}

void BossTrigger::UpdateSection() {
  CountSection();
  if (const StageManager& stage = *StageManager::Instance();
      stage.IsNormalStage() && stage.Result == StageManager::Outcome::Open) {
    PostRanks();
    SaveProgress(true);
  }
  StageSection& section = EnterSection();
  section.AttackHeroAfterTime(HeroAttackTime);
  FaceHeroUpToBoss(section);
}

void BossTrigger::StartBossStageTimer() {
  constexpr double BossSeconds = 180;
  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  Rect::Of(*overlay.StageTimerObj).SetAnchoredPosition({0, 270});
  overlay.StartStageTimer(BossSeconds, {StageManager::Instance(), Outcomes::BossTimeOut});
  overlay.ActivateGoldEarning(false);
}

}  // namespace kestrune
