#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/ui/TouchLock.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/PopupManager.h"
#include "harness/monkey/Monkey.h"
#include "harness/monkey/WayHome.h"

namespace kestrune {
namespace {

class StubbornWindow : public Component, public IBackButtonPopup {
  CONTENT(StubbornWindow);
  void OnBackButtonPressed() override {}
};
REGISTER(StubbornWindow);

TEST(Monkey, FindsEachPlantedFault) {
  constexpr unsigned ReadyHour = 3;
  constexpr float Patience = 2;
  Journal journal;
  Monkey monkey(ReadyHour, journal);
  monkey.CheckWayHome();
  monkey.CheckSave();
  ASSERT_THAT(journal.Failures(), testing::IsEmpty());

  Root& root = *Root::Instance();
  std::size_t known = 0;
  const auto found = [&] { return journal.Failures().size() > known ? journal.Failures()[known++].text : "nothing"; };
  const auto deadEnd = [&] { return FindDeadEnd(monkey.GetPhone(), journal, Patience); };
  using testing::HasSubstr;

  Log::Error("planted");
  EXPECT_EQ(found(), "Logged error: planted");
  Log::Warning("/user/ping: status 500");
  Log::Warning("planted");
  EXPECT_EQ(found(), "Logged warning: planted");

  root.UserData->TowerCoin = -1;
  monkey.GetPhone().Step();
  EXPECT_EQ(found(), "Negative balance: TowerCoin is -1");
  root.UserData->TowerCoin = 123456;
  monkey.CheckSave();
  EXPECT_THAT(found(), HasSubstr("The save differs from the state: TowerCoin is 123456"));
  monkey.GetPhone().Step();
  EXPECT_EQ(found(), "TowerCoin has moved by 123457 without an announcement");
  root.AddTowerCoin(-1);
  monkey.GetPhone().Step();
  EXPECT_EQ(found(), "TowerCoin paid for nothing");
  root.AddTowerCoin(1);
  monkey.GetPhone().Step();
  EXPECT_EQ(found(), "TowerCoin got for nothing");
  ++root.UserData->CookExp;
  monkey.CheckSave();
  EXPECT_THAT(found(), HasSubstr("the topic Cook ( CookExp )"));

  {
    const TouchLock lock;
    EXPECT_THAT(deadEnd(), HasSubstr("input is locked"));
  }
  root.SetTimeScale(0);
  EXPECT_THAT(deadEnd(), HasSubstr("time runs at a scale of 0"));
  root.SetTimeScale(1);
  root.HUD->ActivateLoading(true);
  EXPECT_THAT(deadEnd(), HasSubstr("covers the screen"));
  root.HUD->ActivateLoading(false);
  for (const Ref<Object>& team : {StageManager::Instance()->MyTeam, StageManager::Instance()->EnemyTeam}) team->Hide();
  ASSERT_EQ(FindDeadEnd(monkey.GetPhone(), journal), "");
  EXPECT_THAT(FindStalledBattle(monkey.GetPhone(), Patience), HasSubstr("the battle stands still"));
  const Ref<Object> window = Object::Make("Window");
  PopupManager::Instance()->PushPopup(window->Add<StubbornWindow>());
  monkey.CheckWayHome(Patience);
  EXPECT_THAT(found(), HasSubstr("Dead end: the back key does not close StubbornWindow"));
}

}  // namespace
}  // namespace kestrune
