#include "game/battle/stage/SectionTrigger.h"

#include "engine/physics/Collider.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/MainBars.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(SectionTrigger);

namespace {

void Track(std::string_view event) {
  Root::Instance()->TD->TrackEvent(event);
}

}  // namespace

bool SectionTrigger::IsEnteredBy(const Collider& other) const {
  return !triggered && HeroOf(other) && !StageManager::Instance()->Boss.empty();
}

void SectionTrigger::OnTriggerEnter(Collider& other) {
  if (!IsEnteredBy(other)) return;
  triggered = true;

  StageManager& stage = *StageManager::Instance();
  const bool leavesTutorial = stage.IsTutorialSection();
  if (leavesTutorial) {
    Root::Instance()->HUD->StageUI->ResetStageUI();
    if (!stage.CurrentSection()->IsWaveEnded()) return StartFirstBattle();
  }

  CountSection();
  stage.IsStartFromFirst = false;
  if (stage.IsNormalStage() && stage.Result == StageManager::Outcome::Open) {
    if (Progress() == 0 && !leavesTutorial) Track("stage_1_enter");
    SaveProgress(!Root::Instance()->IsLoadingChallengeStage);
    if (!leavesTutorial) PostRanks();
  }
  StageSection& section = EnterSection();
  if (!FaceHeroUpToBoss(section)) return;
  section.AttackHeroAfterTime(HeroAttackTime);

  if (section.HasTotem()) {
    StartRoutine(HilightTotemRoutine());
    return;
  }
  if (leavesTutorial) section.SpawnThief();
  object->Destroy();
}

void SectionTrigger::StartFirstBattle() {
  Track("move_to_specified_location");
  Track("first_battle_start");
  StageManager::Instance()->CurrentSection()->Spawners.clear();
  SlideMainBarsIn();
  object->Destroy();
}

Routine SectionTrigger::HilightTotemRoutine() {
  const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
  CutIn cutIn;
  cutIn.BorrowCamera(section->TransformationTotem->object);
  cutIn.Freeze();
  cutIn.KeepMoving(section->TransformationTotem->Anim);
  co_await RealSeconds{1.8f};
  co_await cutIn.ZoomOutAndResume();
  co_await Seconds{0.6f};
  section->SpawnThief();
  object->Destroy();
}

// --- The steps of an entry

void SectionTrigger::CountSection() {
  const int index = ++StageManager::Instance()->CurrentSectionIndex;
  Root::Instance()->HUD->StageUI->UpdateStageSection(index + 1);
}

int SectionTrigger::Progress() {
  return Root::Instance()->UserData->CurrentStage * 10 + StageManager::Instance()->CurrentSectionIndex;
}

void SectionTrigger::SaveProgress(bool storesSection) {
  Root& root = *Root::Instance();
  root.UpdateMaxStage(Progress());
  if (storesSection) root.SetCurrentSection(StageManager::Instance()->CurrentSectionIndex);
  root.SaveManger->Save();
  CheckNotices({Notice::Hero});
}

void SectionTrigger::PostRanks() {
  HttpRequest& server = *Root::Instance()->HttpRequest;
  server.UpdateStageRank();
  server.UpdateKillRank();
}

StageSection& SectionTrigger::EnterSection() {
  const StageManager& stage = *StageManager::Instance();
  MapData& map = *stage.SelectedMap;
  StageSection& section = *(map.CurrentSection = map.StageSection.at(stage.CurrentSectionIndex));
  section.CloseSectionGate();
  if (const std::size_t next = stage.CurrentSectionIndex + 1; next < map.StageSection.size())
    map.StageSection[next]->SetDormant(false);
  // Skills from outside may have killed the whole first wave. Then no later death would advance the section.
  if (section.spawnWave > 0 && section.HasNoEnemy()) section.Advance(true);
  return section;
}

bool SectionTrigger::FaceHeroUpToBoss(const StageSection& section) {
  const Vec3 hero = StageManager::Instance()->Hero->object->WorldPosition();
  for (const Ref<Player>& enemy : section.EnemyList) {
    if (enemy->IsBoss) return false;
    if (!enemy->IsNoneMovable()) enemy->LookAtTargetPos(hero);
  }
  return true;
}

}  // namespace kestrune
