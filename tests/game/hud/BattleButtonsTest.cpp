#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Localized.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/data/TransformationData.h"
#include "game/hud/HUD.h"
#include "game/hud/SkillSocket.h"
#include "game/hud/StageUI.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"
#include "game/ui/MessageWindow.h"
#include "harness/BootedGame.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {

namespace {

// The main screen over a battle with real units.
class HudBattle : public BattleTest {
 protected:
  HudBattle() {
    root->SceneLoadManager->ActiveScene = "Stage";
    hud->Initialize();
    hud->ActivateStageContent(true);
    hud->SetGameUIPlayMod();
  }

  const Ref<HUD> hud = root->HUD;
  const Ref<StageUI> overlay = hud->StageUI;
  UserData& user = *root->UserData;
};

TEST_F(HudBattle, ThePercentageOfABossIsRoundedWhenTheBarOpensAndThenCutOff) {
  const Ref<Player> boss = StillEnemy({12, 6}, 2001);
  const std::tuple<double, double, const char*> cases[] = {{997, 1000, "100% 99%"}, {25, 1000, "2% 2%"},
                                                           {35, 1000, "4% 3%"},     {-5, 1000, "0% 0%"},
                                                           {5, 0, "0% 0%"},         {5e299, 1e300, "50% 50%"}};
  for (const auto& [hp, whole, expected] : cases) {
    boss->HP = hp;
    boss->EntireHP = whole;
    overlay->SetBossHealthUI(boss);
    const std::string opened = overlay->BossHealthText->Text();
    overlay->SetBossHealthFraction(boss);
    EXPECT_EQ(opened + " " + overlay->BossHealthText->Text(), expected);
    EXPECT_TRUE(overlay->BossHealthBar->Fill >= 0 && overlay->BossHealthBar->Fill <= 1);
  }
  EXPECT_EQ(overlay->StageInfoObj->GetRect()->AnchoredPosition().y, 380);
  overlay->DeactivateBossHealthUI();
  EXPECT_EQ(overlay->StageInfoObj->GetRect()->AnchoredPosition().y, 330);

  for (const auto& [hp, number] : {std::pair{1234.5, "1234"}, {1235.5, "1236"}, {-3, "0"}}) {
    boss->HP = hp;
    overlay->SetPVPEnemyHPFraction(boss);
    EXPECT_EQ(overlay->PVPEnemyHP->Text(), number);
  }
}

TEST_F(HudBattle, ASkillButtonShowsItsLockItsCooldownAndTheSharedWait) {
  const Ref<HeroSkillExecutor> skills = StillHero()->GetOrAdd<HeroSkillExecutor>();
  for (const int step : {12, 13}) {
    user.Tutorial = Tutorial(step);
    hud->UpdateSkillSocket({0, -1, 1, -1, -1, 2});
    EXPECT_EQ(hud->SkillSockets[1]->Locked->IsShown(), step == 12);
  }
  EXPECT_TRUE(hud->SkillSockets[1]->Empty->IsShownInTree() && hud->SkillSockets[2]->Locked->IsShown());

  SkillSocket& socket = *hud->SkillSockets[0];
  skills->SkillCoolDownList[0] = 2.1f;
  skills->WaitCoolDown = 0.4f;
  socket.UpdateCoolDown();
  EXPECT_EQ(socket.CoolDownTime->Text(), "3");
  EXPECT_FALSE(socket.WaitCoolDownImg->object->IsShown());
  skills->SkillCoolDownList[0] = 0;
  socket.UpdateCoolDown();
  EXPECT_TRUE(!socket.CoolDownImg->object->IsShown() && socket.WaitCoolDownImg->object->IsShown());
  EXPECT_EQ(std::pair(socket.WaitCoolDownImg->Fill, socket.WaitCoolDownTime->Text()),
            std::pair(0.4f, std::string("1")));
}

TEST_F(HudBattle, ASkillButtonCastsOnlyOnceTheFightHasBegun) {
  const Ref<HeroSkillExecutor> skills = StillHero()->GetOrAdd<HeroSkillExecutor>();
  StillEnemy({6, 6});
  ContentFiles::Put("assets/Test/PlainSkill.json", R"({"Skill": {}})");
  skills->SetSkill(DataAsset::Load<Skill>("Test/PlainSkill"), 0);
  hud->UpdateSkillSocket({0});
  field.Stage->IsTower = true;
  for (const bool begun : {false, true}) {
    field.Stage->TowerStart = begun;
    hud->SkillSockets[0]->SkillBtn->Press();
    EXPECT_EQ(skills->SkillCoolDownList[0] > 0, begun);
  }
}

TEST_F(HudBattle, TheDragonsButtonNeedsADragonAndIsGoneAfterItsUse) {
  StillHero();
  user.MaxStage = 9;
  hud->ActivateDragonSkillButton();
  EXPECT_FALSE(hud->AutoDragonSkillButton->object->IsShown());
  hud->DragonSkillButton->Press();
  EXPECT_EQ(hud->MessageWindow->Text->Text(), Localized(100018));
  EXPECT_TRUE(hud->DragonSkillButton->Interactable);

  user.MaxStage = 10;
  hud->ActivateDragonSkillButton();
  EXPECT_TRUE(hud->AutoDragonSkillButton->object->IsShown());
  user.Tutorial = Tutorial::TransformDone;
  user.GuildBossDragonIdx = 1;
  for (const bool isRaid : {true, false}) {
    field.Stage->IsGuildBoss = isRaid;
    hud->ActivateDragonSkillButton();
    EXPECT_EQ(hud->DragonSkillButton->object->GetInChildren<Skeleton>()->Data,
              root->TransformationData->DataList.at(isRaid).SkillBtnSkeletonData);
  }
  const Ref<Player> dragon = field.AddDragon(0);
  dragon->DragonAttackStack = 3;
  hud->DragonSkillButton->Press();
  EXPECT_TRUE(dragon->DragonAttackStack == 0 && !hud->DragonSkillButton->Interactable);
  Wait(1);
  EXPECT_FALSE(hud->DragonSkillButton->object->IsShown() || hud->AutoDragonSkillButton->object->IsShown());
}

TEST(HudPowerSaving, TheBattleGoesOnAndPaysTheSame) {
  const auto play = [](bool saving) {
    const BootedGame game;
    World world;
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-hour");
    BootedGame::Start();
    EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    const Ref<Root> root = Root::Instance();
    const double gold = root->UserData->Gold;
    Random::Seed(3);
    if (saving) root->HUD->ActivatePowerSaveMode();
    RunningGame::Run(15);
    return std::pair(root->UserData->DailyKillCount, root->UserData->Gold - gold);
  };
  const auto seen = play(false);
  EXPECT_GT(seen.first, 0);
  EXPECT_EQ(play(true), seen);
}

}  // namespace

}  // namespace kestrune
