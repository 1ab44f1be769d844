/*
 * Plays through the equipment tab: wearing the strongest pieces, selling, comparing single pieces,
 * and raising and opening the box. Tests put pieces and levels straight into the user's state,
 * open the tab, press its buttons and compare the state with the labels. Time passes in two ways:
 * Tick moves the clock that ends the box timer, with or without an open tab, while Wait lets taps
 * and animations run. At box level 1 the pieces sold here bring 200 gold each, and the expected
 * sums rest on that.
 */
#include "engine/base/Settings.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/equipment/EquipmentItem.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/OneEquipmentInfo.h"
#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/growth/equipment/box/OptionDropdowns.h"
#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"
#include "game/growth/equipment/selling/EquipmentSellOptionPopup.h"
#include "game/growth/equipment/selling/EquipmentSellPopup.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/rules/TimeManager.h"
#include "game/shop/ADPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/growth/equipment/GearTest.h"

namespace kestrune {

namespace {

class EquipmentTabTest : public GearTest {
 protected:
  // A slot has 36 ids and a grade four of them, of which this takes the first: slot 2 and grade 3
  // give 84. HP and defence are cleared so that attack alone decides which piece is stronger.
  Held<Equipment> Give(int slot, int grade, double attack, int level = 1) {
    const Held<Equipment> piece = root->AddEquipment(slot * 36 + grade * 4);
    piece->Level = level;
    piece->ATKStat = attack;
    piece->HPStat = piece->DEFStat = 0;
    return piece;
  }
  static EquipmentFrame& Open() { return GearedPlayer::OpenEquipment(); }
  void Tick(int seconds) {
    root->TimeManager->NowTime += seconds;
    root->TimeManager->OnChangeTime();
  }
};

TEST_F(EquipmentTabTest, EquipsTheEarliestOfTheStrongest) {
  // The pieces are made from left to right, so first is older than second and wins the tie despite
  // its lower grade. Below, an empty slot takes even a piece without stats, and an equal piece
  // does not replace the worn one.
  const auto worn = Give(0, 0, 10), first = Give(0, 0, 20), second = Give(0, 1, 20);
  const auto helmet = Give(1, 0, 0), otherHelmet = Give(1, 0, 0);
  const auto armour = Give(2, 0, 5), equalArmour = Give(2, 3, 5);
  user.EquippedList[0] = worn->ID;
  user.EquippedList[2] = armour->ID;
  EquipmentFrame& tab = Open();
  EXPECT_EQ(tab.ChangeList, (std::vector{first->ID, helmet->ID}));
  EXPECT_TRUE(tab.EquipNotice->IsShown());

  const int before = root->GetAllCombatPower();
  tab.EquipBtn->Press();
  EXPECT_EQ(user.EquippedList, (std::vector{first->ID, helmet->ID, armour->ID, -1, -1, -1, -1, -1, -1}));
  EXPECT_EQ(tab.EquipmentSlots[0]->equipment.Get(), first.Get());
  EXPECT_GT(root->GetAllCombatPower(), before);
  EXPECT_EQ(tab.CombatPower->Text(), FormatText("{0:N0}", root->GetAllCombatPower()));
  EXPECT_FALSE(tab.EquipNotice->IsShown());
  EXPECT_EQ(tab.ItemCount->Text(), "4/200");
}

TEST_F(EquipmentTabTest, SortsCandidatesFirstThenByGradeOrLevel) {
  // By grade alone the order would be fine, old, best, and by level old, fine, best. The candidate
  // for wearing stays in front both times.
  const auto fine = Give(0, 5, 1, 2), old = Give(0, 1, 1, 9), best = Give(0, 0, 50, 1);
  EquipmentFrame& tab = Open();
  const auto listed = [&tab] {
    std::vector<int> ids;
    for (const auto& piece : tab.EquipmentItemView->equipmentList) ids.push_back(piece->ID);
    return ids;
  };
  EXPECT_EQ(listed(), (std::vector{best->ID, fine->ID, old->ID}));
  tab.SortBtn->Press();
  EXPECT_EQ(listed(), (std::vector{best->ID, old->ID, fine->ID}));
}

TEST_F(EquipmentTabTest, OffersNoPieceThatWouldWeakenTheHero) {
  user.EquippedList[0] = Give(0, 0, 100)->ID;
  const auto heavy = Give(0, 0, 0);
  // By themselves, 51 defence are worth more than 100 attack. To the hero they are not: his accuracy and critical hits
  // make more of his attack.
  for (const auto& [armour, isOffered] : {std::pair{51, false}, {100, true}}) {
    heavy->DEFStat = armour;
    EXPECT_EQ(Open().EquipNotice->IsShown(), isOffered) << armour;
    content.DeactivateHero();
  }
}

TEST_F(EquipmentTabTest, TheBagIsFullAtTwoHundred) {
  for (int i = 0; i < 198; ++i) Give(0, 0, 1);
  for (const auto& [count, isFull] :
       {std::pair{"199/200", false}, {"200/200", true}, {"<color=#FF0000>201</color>/200", true}}) {
    // The turns bring the bag to 199, 200 and 201. AddEquipment still adds to a full bag; it is
    // the opening of boxes that is refused from 200 on.
    Give(0, 0, 1);
    EquipmentFrame& tab = Open();
    EXPECT_EQ(tab.ItemCount->Text(), count);
    EXPECT_EQ(tab.SellNotice->IsShown(), isFull);
    tab.CreateAutoBtn->Press();
    EXPECT_EQ(IsOpen(tab.CreateOptionPopup), !isFull);
  }
  EXPECT_TRUE(IsToast(90309));
}

// --- Selling

TEST_F(EquipmentTabTest, PricesGoByBoxLevelAndGrade) {
  for (const auto& [level, grade, price] : {std::array{1, 8, 200}, {10, 8, 2000}, {11, 0, 2700}, {21, 8, 13200}}) {
    user.BoxLevel = level;
    EXPECT_EQ(SalePrice(*Give(0, grade, 1)), price);
  }
}

TEST_F(EquipmentTabTest, SellsAllAfterAskingAndPaysLargeStoredGold) {
  user.Gold = 0;
  EquipmentFrame& tab = Open();
  tab.SellBtn->Press();
  EXPECT_TRUE(IsToast(90308));

  // The better piece arrives after the list was built.
  user.EquippedList[0] = Give(0, 0, 1)->ID;
  Give(0, 0, 2);
  // This is more than a 32-bit integer can hold, and its fraction is dropped when the gold is paid
  // out.
  user.EquipmentSalesGold = 5e9 + 0.5;
  // A piece stronger than the worn one would go, so the sale asks first. A refusal leaves both
  // pieces.
  tab.SellBtn->Press();
  ASSERT_TRUE(IsAsking());
  Answer(false);
  EXPECT_EQ(user.InvenEquipmentDic.size(), 2u);

  tab.SellBtn->Press();
  Answer(true);
  EXPECT_EQ(user.InvenEquipmentDic.size(), 1u);
  EXPECT_EQ(user.Gold, 5e9 + 200);
  EXPECT_EQ(user.EquipmentSalesGold, 0);
  Step();
  EXPECT_TRUE(root->SaveManger->ChangedAssetTypes.IsEmpty());
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.EquipmentBoxRewardWindow); }));
  EXPECT_EQ(content.EquipmentBoxRewardWindow->GoldText->Text(), "200");
}

TEST_F(EquipmentTabTest, SellsThePiecesPickedByGradeOnceButNoBetterOne) {
  user.EquippedList[0] = Give(0, 0, 10)->ID;
  for (const int grade : {0, 1, 2}) Give(0, grade, 10);
  const Held<Equipment> better = Give(0, 0, 11);
  user.Gold = 0;
  EquipmentFrame& tab = Open();
  tab.SellOptionPopup->Initialize(&tab);
  PressBack();
  EXPECT_TRUE(tab.object->IsShownInTree() && !tab.SellOptionPopup->object->IsShown());
  tab.SellOptionPopup->Initialize(&tab);
  // Value 1 picks grades 0 and 1. The better piece has grade 0 too but is left out, so two pieces
  // are sold for 200 each. The worn one, the one of grade 2 and the better one remain.
  tab.SellOptionPopup->GradeOption->SetValue(1);
  tab.SellOptionPopup->SetOptionBtn->Press();
  tab.ActivateMultiEquipmentSell(tab.SellList);
  tab.SellPopup->SellBtn->Press();
  tab.SellPopup->SellBtn->Press();
  EXPECT_EQ(user.Gold, 400);
  EXPECT_EQ(user.InvenEquipmentDic.size(), 3u);
  EXPECT_TRUE(IsOwned(better));
}

// --- One piece

TEST_F(EquipmentTabTest, ComparesAPieceWithTheWornOne) {
  const auto worn = Give(0, 0, 10), offered = Give(0, 0, 30.5);
  EquipmentInfoPopup& popup = *content.EquipmentInfoPopup;
  const OneEquipmentInfo& card = *popup.EquippingInfo;
  Open().ActivateEquipmentInfo(offered);
  EXPECT_EQ(card.ATKStat->Text->Text(), "30.5(+30.5)");
  EXPECT_FALSE(popup.EquippedOne->IsShown());
  EXPECT_TRUE(popup.Dot->IsShown());

  user.EquippedList[0] = worn->ID;
  worn->DEFStat = 3;
  Open().ActivateEquipmentInfo(offered);
  // 30.5 - 10 is 20.5, but the difference is shown without its fraction. Equal stats, such as HP
  // here, get no brackets.
  EXPECT_EQ(card.ATKStat->Text->Text(), "30.5(+20)");
  EXPECT_EQ(card.HPStat->Text->Text(), "0");
  EXPECT_EQ(card.DEFStat->Text->Text(), "0(-3)");
  EXPECT_EQ(card.DEFStat->Text->Color, card.DEFStat->Downcolor);
  EXPECT_EQ(card.PowerText->Text->Text(), "30(+14)");
  // The dot was on for the empty slot and is off now, although the piece would still add 14 power.
  EXPECT_FALSE(popup.Dot->IsShown());
}

TEST_F(EquipmentTabTest, StepsThroughTheCandidatesOfTheMainScreen) {
  const std::vector queue{Give(0, 0, 1), Give(1, 0, 2), Give(2, 0, 3)};
  user.Gold = 0;
  EquipmentInfoPopup& popup = *content.EquipmentInfoPopup;
  content.object->Show();
  content.ActivateEquipmentInfoPopup(queue[0]);
  // Wearing or selling the piece on show moves on to the next one in this list, and closing the
  // popup empties it.
  popup.AdvancedEquipments = queue;
  popup.EquipButton->Press();
  EXPECT_EQ(user.EquippedList[0], queue[0]->ID);
  EXPECT_EQ(popup.EquippingInfo->ATKStat->Text->Text(), "2(+2)");
  popup.SellBtn->Press();
  EXPECT_EQ(user.Gold, 200);
  EXPECT_FALSE(IsOwned(queue[1]));
  EXPECT_EQ(popup.EquippingInfo->ATKStat->Text->Text(), "3(+3)");
  EXPECT_TRUE(popup.object->IsShownInTree());
  popup.CloseBtn->Press();
  EXPECT_TRUE(popup.AdvancedEquipments.empty());
  EXPECT_FALSE(content.object->IsShown());
}

// --- The box

TEST_F(EquipmentTabTest, FourStepsAndATimerRaiseTheBoxWhileTheWindowIsClosed) {
  user.BoxLevel = 5;
  const double price = root->GetBoxLevelUpGoldAmount();
  user.Gold = price - 1;
  EquipmentFrame& tab = Open();
  tab.LevelUpBtn->Press();
  EXPECT_TRUE(IsOpen(root->HUD->AssetDetailInfoPopup));
  EXPECT_EQ(user.BoxLevelExp, 0);
  root->HUD->AssetDetailInfoPopup->CloseBtn->Press();

  // Four steps at the same price fill the gauge and start the timer. The fifth press takes
  // nothing, so one price is left.
  user.Gold = price * 5;
  for (int press = 0; press < 5; ++press) tab.LevelUpBtn->Press();
  EXPECT_EQ(user.Gold, price);
  EXPECT_TRUE(tab.LevelUpTimerGroup->IsShown());
  const int wait = int(tab.GetBoxLevelUpTimeSecond());
  EXPECT_EQ(user.BoxLevelUpTime, NumberText(RunningGame::StartTime + wait));

  user.AccelerateTicket = 1;
  // Exactly 300 seconds are left. The dot needs less than that, so it comes on one second later.
  Tick(wait - 300);
  EXPECT_EQ(tab.LevelUpTimer->Text(), "00 : 05 : 00");
  EXPECT_FALSE(tab.AccelerateBtnDot->IsShown());
  Tick(1);
  EXPECT_TRUE(tab.AccelerateBtnDot->IsShown());

  content.DeactivateHero();
  // With the ticks before, this makes exactly the wait: (wait - 300) + 1 + 299. The level does not
  // rise when the end is reached but once it has passed, one second later.
  Tick(299);
  EXPECT_EQ(user.BoxLevel, 5);
  Tick(1);
  EXPECT_EQ(user.BoxLevel, 6);
  EXPECT_EQ(user.BoxLevelExp, 0);
  EXPECT_EQ(user.BoxLevelUpTime, "0");
  EXPECT_EQ(Settings::GetInt("AutoCreateDot2", 0), 1);
  EXPECT_EQ(Settings::GetInt("AutoCreateGradeDot1", 0), 1);
}

TEST_F(EquipmentTabTest, TheBoxHasRisenWhileTheGameWasClosed) {
  user.BoxLevelExp = 4;
  // The gauge is full and the timer ended an hour before the start, so the first tick is enough,
  // without a window.
  user.BoxLevelUpTime = NumberText(RunningGame::StartTime - 3600);
  Tick(1);
  EXPECT_EQ(user.BoxLevel, 2);
}

TEST_F(EquipmentTabTest, TheGuidedLevelUpTakesOneStepAndTwoTickets) {
  user.Tutorial = Tutorial::UpgradeBox;
  user.Gold = root->GetBoxLevelUpGoldAmount();
  user.AccelerateTicket = 2;
  EquipmentFrame& tab = Open();
  root->IsOnTutorial = true;
  // Each press prepares the next one, so the order matters. The list is copied before the first
  // press, so all three buttons must exist by then.
  for (const Ref<Button>& button : {tab.LevelUpBtn, tab.AccelerateBtn, content.AcceleratePopup->UseBtn})
    button->Press();
  Tick(1);
  EXPECT_EQ(user.BoxLevel, 2);
  EXPECT_EQ(user.AccelerateTicket, 0);
}

TEST_F(EquipmentTabTest, AnAdvertisementTakesHalfAnHourOffTheTimer) {
  user.BoxLevelExp = 4;
  user.BoxLevelUpTime = NumberText(RunningGame::StartTime + 1000);
  user.ADFree = 1;
  EquipmentFrame& tab = Open();
  tab.AddAccelrateBtn->Press();
  // Half an hour off the 1000 seconds left puts the end 800 seconds into the past, but the level
  // still waits for the next tick.
  ASSERT_TRUE(WaitFor([this] { return user.BoxLevelUpAd == 1; }));
  EXPECT_EQ(tab.RewardAdCount->Text(), "1/2");
  EXPECT_EQ(user.BoxLevel, 1);
  Tick(1);
  EXPECT_EQ(user.BoxLevel, 2);
}

TEST_F(EquipmentTabTest, WhoTapsTheGaugeFullWatchesNoAdvertisementByMistake) {
  user.BoxLevelExp = 3;
  user.Gold = root->GetBoxLevelUpGoldAmount();
  EquipmentFrame& tab = Open();
  Wait(1);
  Tap(tab.LevelUpBtn);
  // These taps come about 0.7, 1.4 and 2.1 seconds after the one that filled the gauge, and must
  // open nothing. The tap further below, after a pause of 0.8 seconds, is meant and counts.
  for (int tap = 0; tap < 3; ++tap) {
    Wait(0.7f);
    Tap(tab.AddAccelrateBtn);
  }
  Wait(0.1f);
  EXPECT_EQ(user.BoxLevelExp, 4);
  EXPECT_FALSE(IsOpen(content.ADPopup));
  Wait(0.7f);
  Tap(tab.AddAccelrateBtn);
  EXPECT_TRUE(WaitFor([this] { return IsOpen(content.ADPopup); }));
}

TEST_F(EquipmentTabTest, OpenedBoxesArriveInTheList) {
  user.ItemBox = 2;
  EquipmentFrame& tab = Open();
  tab.CreateAutoBtn->Press();
  tab.CreateOptionPopup->StartBtn->Press();
  Wait(8);
  EXPECT_EQ(tab.BoxCount->Text(), "0");
  EXPECT_EQ(tab.ItemCount->Text(), "2/200");
  EXPECT_TRUE(tab.AddedEquipmentList.empty());
  EXPECT_TRUE(tab.EquipNotice->IsShown());
}

TEST_F(EquipmentTabTest, TheLastBoxLevelTakesNoGold) {
  user.BoxLevel = root->GameData->TableDataDic<BoxLevelData>().size();
  // A double holds this number exactly, so even one gold taken would show.
  user.Gold = 1e15;
  EquipmentFrame& tab = Open();
  tab.LevelUpBtn->Press();
  EXPECT_EQ(user.Gold, 1e15);
  EXPECT_TRUE(tab.MaxLevel->IsShown());
  tab.InfoBtn->Press();
  const GradeListItem& line = *tab.BoxInfoPopup->GradeListItems[6];
  EXPECT_EQ(line.CurrPercent->Text(), line.NextPercent->Text());
  EXPECT_TRUE(tab.BoxInfoPopup->Maxlevel->IsShown());
}

TEST_F(EquipmentTabTest, OptionsUnlockWithTheBoxAndAreNewUntilTheirListCloses) {
  user.BoxLevel = 3;
  user.ItemBox = 0;
  Settings::SetInt("AutoCreateDot1", 1);
  EquipmentFrame& tab = Open();
  EquipmentCreateOptionPopup& options = *tab.CreateOptionPopup;
  tab.CreateAutoBtn->Press();
  EXPECT_TRUE(options.Dot->IsShown());
  EXPECT_FALSE(options.Dot2->IsShown());

  options.CountOption->Press();
  Step();
  // These pointers are for the open list only, since the choice of a row below closes it.
  std::vector<OptionDropdownItem*> rows;
  root->object->ForEachInChildren<OptionDropdownItem>([&rows](OptionDropdownItem& row) { rows.push_back(&row); });
  ASSERT_EQ(rows.size(), 6u);
  EXPECT_TRUE(rows[1]->Toggle->Interactable && rows[1]->Dot->IsShown());
  EXPECT_FALSE(rows[2]->Toggle->Interactable);
  rows[1]->Toggle->Press();
  Step();
  EXPECT_EQ(Settings::GetInt("AutoCreateDot1", 0), 0);

  user.ItemBox = 50;
  options.StartBtn->Press();
  EXPECT_TRUE(user.AutoCreateOpt);
  EXPECT_EQ(user.CreateCountOpt, 1);
  EXPECT_EQ(Stacked(), 1);
  // During a run the same button stops the opening of boxes.
  tab.CreateAutoBtn->Press();
  EXPECT_FALSE(user.AutoCreateOpt);
}

}  // namespace

}  // namespace kestrune
