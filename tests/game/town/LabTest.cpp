#include "game/town/lab/LabContent.h"
#include "game/town/lab/LabItem.h"
#include "game/town/lab/Research.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

class TownLab : public TownTest {
 protected:
  TownLab() { Map().LabBtn->Press(); }

  void Start(int id) {
    lab.Items.at(id)->button->Press();
    lab.UpgradeBtn->Press();
  }

  LabContent& lab = *Town().Lab;
};

TEST_F(TownLab, RefusalsSpendNothing) {
  EXPECT_EQ(std::ssize(lab.Items), std::ssize(user.LabDic));
  user.LabDic[0].LV = 9;
  Start(9);
  EXPECT_EQ(TakeToast(), Text(100014));
  EXPECT_TRUE(lab.LockedBtn->IsShown());
  root->AddRock(39 - user.Rock);
  Start(1);
  EXPECT_EQ(TakeToast(), Text(100020));
  root->AddLumberyTicket(-user.LumberyTicket);
  lab.GetIngredientBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100010));
  EXPECT_EQ(std::tuple(user.Wood, user.Rock, user.UpgradingLab), std::tuple(500, 39, -1));
  EXPECT_FALSE(root->IsLoadingStage);
}

TEST_F(TownLab, OneResearchRunsAtATimeAndEndsWhileTheLabIsClosed) {
  user.LabDic[0].LV = 4;
  user.Wood = 900;
  Start(0);
  EXPECT_EQ(user.Wood, 300);
  EXPECT_EQ(lab.Timer->Text(), "00 : 10 : 00");
  EXPECT_EQ(lab.ResearchingLevel->Text(), "(5/10)");
  Start(1);
  EXPECT_TRUE(lab.ResearchingNotice->IsShown());
  EXPECT_FALSE(lab.Items[1]->Dot->IsShown());
  EXPECT_EQ(user.Rock, 500);
  lab.CloseBtn->Press();
  Skip(599);
  EXPECT_EQ(root->GetLabBonusStat(LabStat::ATK), 16);
  Skip(1);
  Skip(1);
  EXPECT_EQ(root->GetLabBonusStat(LabStat::ATK), 20);
  EXPECT_EQ(user.UpgradingLab, -1);
}

TEST_F(TownLab, AResearchThatEndedWhileTheGameWasClosedIsTakenAtTheOpening) {
  lab.CloseBtn->Press();
  user.UpgradingLab = 2;
  user.LabUpgradeTime = NumberText(Now() - 90000);
  Map().LabBtn->Press();
  EXPECT_EQ(lab.Items[2]->Level->Text(), "1/10");
  lab.AdAccelerateBtn->Press();
  Wait(1);
  EXPECT_EQ(user.LabAd, 2);
}

}  // namespace

}  // namespace kestrune
