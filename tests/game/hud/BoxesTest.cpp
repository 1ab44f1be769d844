#include "game/data/records/BoxOpenData.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/hud/automation/BetterEquipment.h"
#include "game/hud/automation/BoxButton.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

class HudBoxes : public HudTest {
 protected:
  HudBoxes() {
    user.Tutorial = Tutorial::AutoOpenBox;
    hud->CheckTutorial();
    const auto options = root->GameData->TableDataDic<BoxOpenData>();
    const auto option = std::ranges::find_if(options, [](const BoxOpenData& row) { return row.BoxOpenCount >= 4; });
    user.CreateCountOpt = option->ID;
    perBatch = option->BoxOpenCount;
  }

  void Open(int boxes, int keptGrade) {
    user.ItemBox = boxes;
    user.CreateGradeOpt = keptGrade;
    user.AutoCreateOpt = true;
    hud->SetEquipmentBoxButtonAnim();
  }
  Held<Equipment> AddPiece(int slot, double power) {
    const auto rows = root->GameData->TableDataDic<EquipmentData>();
    const Held<Equipment> piece = root->AddEquipment(std::ranges::find(rows, slot, &EquipmentData::Type)->ID);
    piece->ATKStat = power;
    piece->HPStat = piece->DEFStat = 0;
    return piece;
  }
  void FillBag(std::size_t count) {
    while (user.InvenEquipmentDic.size() < count) AddPiece(0, 1);
  }

  int perBatch = 0;
};

TEST_F(HudBoxes, BatchesFollowEveryTwoRealSecondsUntilTheBoxesRunOut) {
  root->SetTimeScale(2);
  Open(2 * perBatch - 1, 0);
  EXPECT_EQ(BoxFigure(*hud)->Current(), "open_1");
  Wait(1.9f);
  EXPECT_EQ(user.ItemBox, perBatch - 1);
  Wait(0.2f);
  EXPECT_EQ(std::ssize(user.InvenEquipmentDic), 2 * perBatch - 1);
  EXPECT_FALSE(user.AutoCreateOpt);
  EXPECT_EQ(hud->BoxCount->Text(), "0");
  EXPECT_EQ(BoxFigure(*hud)->Current(), "idle_close_sleep");
}

TEST_F(HudBoxes, LowGradesAreSoldIntoTheStoredGold) {
  user.BoxLevel = 10;
  const double gold = user.Gold;
  Open(3, 99);
  EXPECT_TRUE(user.InvenEquipmentDic.empty());
  EXPECT_EQ(user.EquipmentSalesGold, 6000);
  EXPECT_EQ(user.Gold, gold);
  Wait(1);
  EXPECT_TRUE(Shown(hud->EquipmentSellGoldIcon));
  EXPECT_EQ(hud->EquipmentSellGoldText->Text(), "6K");

  // The same seed draws the same piece, which is kept the first time and sold the second.
  user.BoxLevel = 21;
  Random::Seed(5);
  Open(1, 0);
  const int grade = root->GameData->GetTableDataByID<EquipmentData>(user.InvenEquipmentDic.at(0)->EID)->Grade;
  Random::Seed(5);
  Open(1, 99);
  EXPECT_EQ(user.EquipmentSalesGold - 6000, (grade * 500 + 500) * 2 + 4200);
}

TEST_F(HudBoxes, AFullBagIsWaitedForButABatchThatFillsItEndsTheRun) {
  FillBag(200);
  Open(100, 0);
  Wait(3);
  EXPECT_TRUE(user.ItemBox == 100 && user.AutoCreateOpt);
  EXPECT_EQ(BoxFigure(*hud)->Current(), "idle_close_full");
  EXPECT_TRUE(hud->EquipmentBoxUnlock->Find("BagFull")->IsShown());

  user.InvenEquipmentDic.pop_back();
  Wait(1.5f);
  EXPECT_EQ(std::ssize(user.InvenEquipmentDic), 199 + perBatch);
  EXPECT_FALSE(user.AutoCreateOpt);
  EXPECT_EQ(BoxFigure(*hud)->Current(), "idle_close_full");
}

TEST_F(HudBoxes, ADaysBoxesOpenByThemselvesForWhoKeepsOnlyTheBestGrade) {
  user.BoxLevel = MaxBoxLevel();
  user.CreateCountOpt = root->GameData->TableDataDic<BoxOpenData>().size() - 1;
  Open(3000, 8);
  Wait(320);
  EXPECT_EQ(user.ItemBox, 0);
}

TEST_F(HudBoxes, AnUnknownOptionFallsBackAndAnUnloadedStateIsLeftAlone) {
  user.CreateCountOpt = 999;
  Open(100, 0);
  EXPECT_EQ(user.CreateCountOpt, 0);
  const int left = user.ItemBox;
  EXPECT_LT(left, 100);
  user.DataInit = false;
  Wait(5);
  EXPECT_TRUE(user.ItemBox == left && user.AutoCreateOpt);
}

TEST_F(HudBoxes, ThePanelCountsTheSlotsThatCanBeImprovedAndListsTheNewestFirst) {
  MakeWindows();
  user.EquippedList[0] = AddPiece(0, 50)->ID;
  AddPiece(0, 50);
  hud->UpdateLastAddedEquipment();
  EXPECT_FALSE(Shown(hud->RecentGetEquipment));

  const Held<Equipment> sword = AddPiece(0, 60), helmet = AddPiece(1, 1);
  AddPiece(0, 60);
  helmet->Level = 77;
  hud->UpdateLastAddedEquipment();
  EXPECT_EQ(hud->GetEquipmentCount->Text() + " " + hud->RecentGetEquipmentLevel->Text(), "2 Lv.77");
  Tap(hud->GetEquipmentsButton);
  ASSERT_TRUE(IsOpen(content->EquipmentInfoPopup));
  const auto& listed = content->EquipmentInfoPopup->AdvancedEquipments;
  ASSERT_EQ(listed.size(), 2u);
  EXPECT_TRUE(listed[0].Get() == helmet.Get() && listed[1].Get() == sword.Get());
}

}  // namespace

}  // namespace kestrune
