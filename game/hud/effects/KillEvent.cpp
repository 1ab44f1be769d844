#include "game/hud/effects/KillEvent.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/ui/Figures.h"

namespace kestrune {

REGISTER(KillEvent);

namespace {

constexpr int KillsTodayText = 100046, RewardInText = 100054;
constexpr int KillsPerMilestone = 300, MilestonesADay = 18, CountdownSeconds = 3;
constexpr auto Topic = UserData::DataType::UserInfo;

}  // namespace

void KillEvent::OnCreate() {
  RewardButton->OnClick.Add(this, &KillEvent::AddReward);
}

void KillEvent::Activate(int killCount) {
  if (Root& root = *Root::Instance(); root.UserData->DataInit) {
    root.AddDia(RewardDia, Contents::KILL_EVENT);
    SaveManager::SetValue(root.UserData->KillRubyReward, root.UserData->KillRubyReward + 1, Topic);
    SaveManager::SaveSoon();
  }
  KillCount->SetText(std::to_string(killCount) + "!!");
  StopAllRoutines();
  StartRoutine(BannerRoutine());
}

Routine KillEvent::BannerRoutine() {
  for (const Ref<Object>& later : {KillLabel, Praise, RewardUI}) later->Hide();
  PlayEntrance(*Animation);
  co_await RealSeconds{0.5f};
  KillLabel->Show();
  co_await RealSeconds{0.5f};
  Praise->Show();
  RewardUI->Show();
  for (int left = CountdownSeconds; left > 0; --left) {
    Timer->SetText(Localized(RewardInText, left));
    co_await RealSeconds{1};
  }
  AddReward();
}

void KillEvent::AddReward() {
  object->Hide();
  Root::Instance()->HUD->ActivateDiaEffect(RewardDia);
}

void HUD::UpdateDailyKillCount(int add) {
  UserData& user = *Root::Instance()->UserData;
  SaveManager::SetValue(user.DailyKillCount, user.DailyKillCount + add, Topic);
  SaveManager::SetValue(user.KillCount, user.KillCount + add, Topic);
  SetKillCountText();
  if (user.KillRubyReward >= MilestonesADay || user.DailyKillCount < user.KillCountDest) return;
  EnemyKillEvent->object->Show();
  EnemyKillEvent->Activate(user.KillCountDest);
  SaveManager::SetValue(user.KillCountDest, user.KillCountDest + KillsPerMilestone, Topic);
}

void HUD::SetKillCountText() {
  RefreshLater([](HUD& hud) {
    hud.KillCountText->SetText(Localized(KillsTodayText, Root::Instance()->UserData->DailyKillCount));
  });
}

}  // namespace kestrune
