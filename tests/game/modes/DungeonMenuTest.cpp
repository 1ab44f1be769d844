#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/modes/DungeonInfoPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/DungeonReward.h"
#include "game/rules/Dungeon.h"
#include "game/state/SaveManager.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

namespace {

class DungeonMenuTest : public ItemWindowsTest {
 protected:
  DungeonMenuTest() {
    content.DungeonListPopup = Template::Find("Popup/DungeonPopup")->Make<DungeonListPopup>(content.object);
    user.Tutorial = Tutorial::Guild;
  }
  DungeonListPopup& Open() {
    content.object->Show();
    content.ActivateDungeon({}, false);
    return *content.DungeonListPopup;
  }
  DungeonInfoPopup& OpenInfo(int index) {
    Open().DungeonList.at(index)->Button->Press();
    return *content.DungeonListPopup->DungeonInfo;
  }

  UserData& user = *root->UserData;
};

TEST_F(DungeonMenuTest, ALockedDungeonCannotBeEnteredAndTheListTakesItsPopupAlong) {
  user.Tutorial = Tutorial::GoblinDungeon;
  EXPECT_FALSE(OpenInfo(1).object->IsShown());
  const DungeonInfoPopup& info = OpenInfo(4);
  EXPECT_TRUE(info.object->IsShown());
  content.DeactivateDungeon();
  EXPECT_FALSE(info.object->IsShown());
  EXPECT_EQ(Stacked(), 0);
}

TEST_F(DungeonMenuTest, OpensAtADungeonWithATicketOrElseOneWithAnAdvertisement) {
  EXPECT_GT(Open().DugeonScroll->VerticalPosition(), 0.9f);
  user.DungeonTicket1 = user.DungeonTicket2 = user.DungeonTicket4 = user.DungeonTicket5 = 0;
  EXPECT_EQ(Open().GetDefaultDungeonTarget(), 2);
  EXPECT_LT(Open().DugeonScroll->VerticalPosition(), 0.1f);
  user.Tutorial = Tutorial::DragonSkinDungeon;
  user.DungeonAds[0] = 0;
  EXPECT_EQ(Open().GetDefaultDungeonTarget(), 4);
}

TEST_F(DungeonMenuTest, TwoAdvertisementsADayGiveATicketEach) {
  user.ADFree = 1;
  user.DungeonTicket2 = 0;
  const DungeonListItem& row = *Open().DungeonList[1];
  EXPECT_FALSE(row.Button->object->IsShown() || row.Notice->IsShown());
  row.AdRewardBtn->Press();
  EXPECT_EQ(row.DungeonKey->Text() + " " + row.RewardAdCount->Text(), "1/2 1/2");
  EXPECT_TRUE(row.Button->object->IsShown() && !row.AdRewardBtn->object->IsShown());
  row.AdRewardBtn->Press();
  row.AdRewardBtn->Press();
  EXPECT_EQ(user.DungeonTicket2, 2);
  EXPECT_EQ(Toast(), Localized(90909));
}

TEST_F(DungeonMenuTest, ASweepPaysTheHighestClearedLevelForATicket) {
  OpenInfo(0).SweepBtn->Press();
  EXPECT_EQ(Toast(), Localized(100017));

  user.DungeonLevel[0] = 5;
  DungeonInfoPopup& info = OpenInfo(0);
  EXPECT_FALSE(info.NextBtn->object->IsShown());
  for (int i = 0; i < 6; ++i) info.PrevBtn->Press();
  EXPECT_EQ(info.DungeonLevel->Text() + " " + info.RewardList[0]->ItemCount->Text(), "1 40");
  root->AddDungeonTicket3(5);
  EXPECT_EQ(info.TicketCount->Text(), "2/2");

  const int fruit = user.DragonFruit;
  info.SweepBtn->Press();
  dialog->TwoButtonPop->OKBtn->Press();
  // The last ticket goes while the question is open.
  info.SweepBtn->Press();
  root->AddDungeonTicket1(-1);
  dialog->TwoButtonPop->OKBtn->Press();
  EXPECT_EQ(user.DragonFruit - fruit, 40 + 3 * 6);
  EXPECT_EQ(user.DungeonLevel[0], 5);
  EXPECT_EQ(user.DailyQuestDic.at(4).Progress, 1);
  EXPECT_EQ(info.TicketCount->Text(), "<color=#FF0000>0</color>/2");
  for (const Ref<Button>& button : {info.PlayBtn, info.SweepBtn}) {
    button->Press();
    const AssetDetailInfoPopup& card = *root->HUD->AssetDetailInfoPopup;
    ASSERT_TRUE(IsOpen(root->HUD->AssetDetailInfoPopup));
    EXPECT_EQ(card.Quantity->Text(), "0");
    card.CloseBtn->Press();
  }
  EXPECT_FALSE(root->IsLoadingStage);
}

}  // namespace

}  // namespace kestrune
