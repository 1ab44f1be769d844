#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/draw/Painter.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/BossTrigger.h"
#include "game/battle/stage/MainBars.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/RaidStart.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageClose.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/StageData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/rules/Dungeon.h"
#include "game/state/UserData.h"

// The start of a normal stage and of a dungeon.

namespace kestrune {

namespace {

constexpr int ChallengeText = 100528;

void StartAtBeginning(StageManager& stage) {
  Root& root = *Root::Instance();
  StageUI& overlay = *root.HUD->StageUI;
  MapData& map = *stage.SelectedMap;
  stage.IsStartFromFirst = true;
  if (root.UserData->Tutorial == Tutorial::Start && map.TutorialSection) {
    root.IsOnTutorial = true;
    root.HUD->IsAutoSkill = false;
    map.CurrentSection = map.TutorialSection;
    overlay.UpdateStageSection(0);
    overlay.DeactivateStageUI();
    HideMainBars();
    return;
  }
  if (map.TutorialSection) map.TutorialSection->DestroySectionTrigger();
  map.CurrentSection = map.StageSection.at(0);
  overlay.UpdateStageSection(1);
}

// The hero stands before the section's trigger, so the previous section is current.
void ResumeAt(StageManager& stage, int sectionIndex) {
  MapData& map = *stage.SelectedMap;
  if (map.TutorialSection) map.TutorialSection->DestroySectionTrigger();
  for (int i = 0; i < sectionIndex; ++i) {
    map.CurrentSection = map.StageSection.at(i);
    map.CurrentSection->DestroySectionTrigger();
    for (const Ref<SectionGate>& gate : map.CurrentSection->SectionGate) gate->OpenSectionGate();
  }
  Root::Instance()->HUD->StageUI->UpdateStageSection(sectionIndex);
}

void ShowChallengeButton() {
  const UserData& user = *Root::Instance()->UserData;
  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  overlay.ChallengeStageBtn->SetShown(user.IsChallenging);
  if (!user.IsChallenging) return;
  overlay.ChallengeStageText->SetText(Localized(ChallengeText));
  overlay.ChallengeStageNum->SetText(std::to_string(user.CurrentStage * 10 + user.ChallengingStage + 1));
}

void StartNormalStage(StageManager& stage) {
  Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  stage.LoadMap(MapData::PathOfCurrentStage());
  stage.FoughtStage = user.CurrentStage;

  // A saved section that the map does not have must not keep the player out of the game.
  const int section = std::clamp(user.CurrentSection, 0, int(stage.SelectedMap->StageSection.size()) - 1);
  if (section != user.CurrentSection) root.SetCurrentSection(section);
  stage.CurrentSectionIndex = section - 1;
  if (section == 0)
    StartAtBeginning(stage);
  else
    ResumeAt(stage, section);
  ShowChallengeButton();
}

bool StartsWithEncounter(int dungeon) {
  return dungeon == Dungeon::Bakery || dungeon == Dungeon::Hall || dungeon == Dungeon::Treasury;
}

// The letters of the numbers that rise from hits are painted behind the loading screen; the first blow would need them
// all at once.
void PaintNumbers(const StageManager& stage) {
  PoolManager& pool = *PoolManager::Instance();
  Painter painter;
  for (const Ref<Template>& kind : {stage.TextEffectPrefab, stage.HeroTextEffectPrefab, stage.CriTextEffectPrefab}) {
    const Ref<Object> number = pool.GetObject(kind, pool.object);
    Label& label = *number->GetInChildren<Label>();
    label.SetText("0123456789");
    label.Draw(painter);
    pool.Restore(number);
  }
}

Routine StartStageRoutine(Ref<StageManager> stage) {
  constexpr int ChannelChoiceProgress = 10;
  Root& root = *Root::Instance();
  VirtualJoyStick& stick = *root.JoyStick;
  stick.Locked = true;
  stage->myTeamList.clear();
  stage->SpawnPlayer();
  stage->SpawnDragon();
  stage->SpawnFollower();
  PaintNumbers(*stage);
  const double arrival = Time::Now() + 1.5f;
  co_await stage->MakeFirstWaves();
  co_await Until{[arrival] { return Time::Now() >= arrival; }};

  root.JoyStickCanvas->Show();
  root.CamController->SetDeadZone(0.15f, 0.15f);
  stage->SpawnEnemy();
  stage->SpawnSectionCoin();
  stage->SpawnTotem();
  if (stage->IsDungeon) {
    if (StartsWithEncounter(root.DungeonIdx))
      stage->CurrentSection()->SectionTrigger->Get<BossTrigger>()->DoTriggerEnter();
  } else if (root.UserData->MaxStage == ChannelChoiceProgress) {
    if (!root.HttpRequest->IsDefaultChannel())
      root.HUD->CheckDefaultChannel(true);
    else if (!root.PlayfromDefaultChannel)
      LeaveDefaultChannel();
  }
  if (!root.IsOnTutorial) {
    stick.Locked = false;
    stick.EnableJoyStickImage();
    stick.Init(-150);
  }
  co_await Seconds{1};

  if (root.UserData->Tutorial == Tutorial::Start && root.IsOnTutorial) stick.Locked = false;
}

}  // namespace

int MapData::PlayedStage() {
  const Root& root = *Root::Instance();
  const int last = root.GameData->TableDataDic<StageData>().size() - 1;
  return std::min(root.UserData->CurrentStage, std::max(last, 0));
}

std::string MapData::PathOfCurrentStage() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const int mapIndex = RequiredRow<StageData>(PlayedStage()).MapIdx;
  // A damaged save may name a map that does not exist.
  const int turn = std::clamp(user.RotateStage, 0, root.GetMaxMapIdx());
  return fmt::format("Map/Map{}", (user.IsRotatingStage ? turn : mapIndex) + 1);
}

void StageManager::LoadMap(const std::string& path) {
  const Ref<Template> map = Template::Find(path);
  if (!map) throw std::runtime_error(fmt::format("there is no map {}", path));
  SelectedMap = map->Make<MapData>(object);
  SelectedMap->object->Show();
  for (const Ref<StageSection>& section : SelectedMap->StageSection) section->ReadAhead();

  CamController& camera = *Root::Instance()->CamController;
  camera.ZoomToOriginSize();
  camera.ResetPriority();
  camera.SetConfiner(SelectedMap->MapCollider);
  EventCam->Confiner = SelectedMap->MapCollider;
}

void StageManager::StartStage(bool isDungeon) {
  IsDungeon = isDungeon;
  IsPVP = IsGuildDungeon = IsGuildBoss = IsTower = false;
  if (isDungeon)
    OpenRaidMap(*this, fmt::format("Map/DungeonMap{}", Root::Instance()->DungeonIdx + 1));
  else
    StartNormalStage(*this);

  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  TransformationCoin = 30;
  overlay.UpdateTransformationCoinText(TransformationCoin);
  overlay.SetStageName(*SelectedMap);
  StartRoutine(StartStageRoutine(this));
}

}  // namespace kestrune
