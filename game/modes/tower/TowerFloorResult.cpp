#include "game/modes/tower/TowerFloorResult.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/Grades.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardItem.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TowerFloorResult);

namespace {

constexpr int ClearedText = 47011, CountdownText = 47012;
constexpr int CountdownSeconds = 5;

void OpenLobby() {
  ShownContentUI().ActivateTowerPopup();
}

}  // namespace

void TowerFloorResult::OnCreate() {
  const auto train = [this](Button& button, HeroPopup::Tab tab) {
    button.OnClick.Add(this, [this, tab] { Leave([tab] { OpenHeroTab(tab); }); });
  };
  train(*TrainCharBtn, HeroPopup::CharacterTab);
  train(*TrainSkillBtn, HeroPopup::SkillTab);
  train(*TrainCoworkerBtn, HeroPopup::CoworkerTab);
  NextStageBtn->OnClick.Add(this, &TowerFloorResult::PressNext);
  ExitBtn->OnClick.Add(this, [this] { Leave(OpenLobby); });
  RetryBtn->OnClick.Add(this, [this] { LoadFloor(challengeTower); });
}

void TowerFloorResult::Initialize() {
  ContentUI::Instance().DeactivateFusionRuneInfo();
  ContentUI::Instance().DeactivateSwordRuneInfo();
  Root::Instance()->SetTimeScale(1);
  PopupManager::Instance()->ClearPopupStack();
}

void TowerFloorResult::ActivateWin(int floor, const std::vector<ItemData>& rewards) {
  ShowPanel(Win, floor);
  Loading->object->Hide();
  Title->SetText(Localized(ClearedText, floor));
  ItemList = ShowEntries<RewardItem>(*content, *RewardTemplate, rewards.size());
  for (std::size_t i = 0; i < rewards.size(); ++i)
    ItemList[i]->Init(rewards[i].Name, rewards[i].Icon, rewards[i].BGIcon.empty() ? GradeBox(0) : rewards[i].BGIcon,
                      NumberText(rewards[i].Count), "normal");
  StartRoutine(LoadNextTowerRoutine());
}

void TowerFloorResult::ActivateLose(int floor) {
  ShowPanel(Lose, floor);
  StartRoutine(LeaveUnseen());
}

void TowerFloorResult::ShowPanel(Ref<Object> panel, int floor) {
  challengeTower = floor;
  StopAllRoutines();
  Win->SetShown(panel == Win);
  Lose->SetShown(panel == Lose);
  panel->SetLocalScale(0.8f);
  Tween::Scale(panel, 1, 0.25f).RealTime();
  StartRoutine(ActivateButtonAfterTime());
}

// Shows the buttons late, so that a tap meant for the fight, or for the question whether to leave it, misses them.
Routine TowerFloorResult::ActivateButtonAfterTime() {
  const auto show = [this](bool shown) {
    for (const Ref<Button>& button : {NextStageBtn, ExitBtn, RetryBtn, TrainCharBtn, TrainSkillBtn, TrainCoworkerBtn})
      button->object->SetShown(shown);
  };
  show(false);
  co_await RealSeconds{0.5f};
  show(true);
}

Routine TowerFloorResult::LoadNextTowerRoutine() {
  co_await Seconds{0.5f};
  Loading->object->SetShown(HasNextFloor());
  for (int left = CountdownSeconds; left > 0; --left) {
    Loading->SetText(Localized(CountdownText, left));
    co_await RealSeconds{1};
  }
  if (HasNextFloor())
    LoadFloor(challengeTower + 1);
  else
    Leave(OpenLobby);
}

Routine TowerFloorResult::LeaveUnseen() {
  co_await Root::Instance()->HUD->UntilUnattended();
  Leave(OpenLobby);
}

void TowerFloorResult::PressNext() {
  if (!HasNextFloor()) return Toast(Texts::TopFloor);
  LoadFloor(challengeTower + 1);
}

bool TowerFloorResult::HasNextFloor() const {
  return challengeTower < TowerSeason::TopFloor();
}

// Opens the lobby if a new season has begun meanwhile, because each season begins at a floor of its own.
void TowerFloorResult::LoadFloor(int floor) {
  if (!Root::Instance()->Ranking->CountsThisWeek()) return Leave(OpenLobby);
  object->Hide();
  Root::Instance()->LoadTowerAfterTime(floor, 0);
}

void TowerFloorResult::Leave(Action onArrival) {
  object->Hide();
  Root::Instance()->LoadPlayStageAfterTime(std::move(onArrival), 0);
}

}  // namespace kestrune
