/*
 * Tests the equipment slots and their jewels: raising a slot by chance, filling and emptying
 * sockets, and turning jewels into rubies with the hammer. JewelDict counts the jewels outside the
 * sockets, while a slot's Jewels hold the ids inside them, with -1 for an empty socket, so moving
 * a jewel must change both. Level-ups and payments are settled at the press and the animation
 * follows, which is why tests press twice or close a window midway. The last test checks by random
 * play that the totals are kept.
 */
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/jewels/JewelDecompose.h"
#include "game/growth/equipment/jewels/JewelEquipPopup.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/jewels/JewelSocket.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/shop/StorePopup.h"
#include "tests/game/growth/equipment/GearTest.h"

namespace kestrune {

namespace {

// A grade has nine ids, so grade 5 begins at 45, and the 72 ids drawn in the random run end with
// grade 7.
constexpr int Jewel(int grade, StatType stat) {
  return grade * 9 + int(stat);
}
using enum StatType;

class SlotTest : public GearTest {
 protected:
  SlotInfoPopup& Open(int slot = 0) {
    EquipmentFrame& tab = GearedPlayer::OpenEquipment();
    tab.EquipmentSlots.at(slot)->Button->Press();
    return *tab.SlotInfoPopup;
  }
  JewelInventory& OpenJewels(int slot = 0) {
    SlotInfoPopup& popup = Open(slot);
    popup.SocketInventoryBtn->Press();
    // Category[0] lists all stats, so the cells that tests press do not depend on a category
    // chosen earlier.
    popup.SocketInventory->Category[0]->Press();
    return *popup.SocketInventory;
  }
  EquipmentSlotData& Weapon() { return user.EquipmentSlotDatas.at(0); }
  int YieldOf(int jewel) { return root->GameData->GetTableDataByID<JewelData>(jewel)->DecomposeDia; }
};

TEST_F(SlotTest, FailuresRaiseTheChanceAndTheRollIsKeptBeforeTheAnimation) {
  // The step from level 99 to 100 has a chance of 10.9 %, and each failure adds 5 %.
  for (const auto& [roll, level, failures] : {std::array{3090, 100, 0}, {3091, 99, 5}}) {
    Weapon().LV = 99;
    Weapon().FailCnt = 4;
    user.EquipmentDia = 100000;
    SlotInfoPopup& popup = Open();
    EXPECT_EQ(popup.SuccessRate->Text(), "30.9%<color=#72FF00>(+20%)</color>");
    const int price = popup.GetLevelUpDia();
    // Rolls go from 1 to 10000, in hundredths of a percent. Four failures make 10.9 + 4 * 5 = 30.9
    // %, so 3090 is the last roll to succeed and 3091 the first to fail. The seed is set right
    // before the press, so that no other random number can use it up.
    GearedPlayer::SeedNextRoll(1, 10001, roll);
    popup.LevelUpBtn->Press();
    popup.LevelUpBtn->Press();
    EXPECT_EQ(Weapon().LV, level);
    EXPECT_EQ(Weapon().FailCnt, failures);
    EXPECT_EQ(user.EquipmentDia, 100000 - price);
    PressBack();
    EXPECT_TRUE(popup.UpgradeAni->IsShownInTree());
    content.DeactivateHero();
  }
  // The popup was hidden in the middle of its animation, and must still answer the back key the next time.
  SlotInfoPopup& popup = Open();
  PressBack();
  EXPECT_FALSE(popup.object->IsShown());
  // The game may also end in the middle of an animation.
  Open().LevelUpBtn->Press();
}

TEST_F(SlotTest, RefusesWhenLockedOrAtTheTop) {
  user.EquipmentDia = 100000;
  user.CurrentStage = 9;
  user.CurrentSection = 6;
  Open().LevelUpBtn->Press();
  EXPECT_EQ(Toast(), Localized(100082, 98));

  user.CurrentSection = 7;
  EXPECT_TRUE(Open().LevelUpDot->IsShown());
  // Reaching section 7 is enough for the popup's dot, but the slot's own dot stays off until
  // MaxStage is raised below.
  EXPECT_FALSE(Open().Slot->Dot->IsShown());

  // The boss of section 9 has won, and the hero is back in section 5.
  user.MaxStage = 99;
  user.CurrentSection = 5;
  EXPECT_TRUE(Open().LevelUpDot->IsShown());
  EXPECT_TRUE(Open().Slot->Dot->IsShown());

  Weapon().LV = 100;
  Open().LevelUpBtn->Press();
  EXPECT_TRUE(IsToast(100026));
  EXPECT_EQ(user.EquipmentDia, 100000);
}

TEST_F(SlotTest, TheRepeatStopsForEachOfItsReasons) {
  enum Reason { Rubies, Top, StopButton, Closed };
  for (const Reason reason : {Rubies, Top, StopButton, Closed}) {
    SCOPED_TRACE(reason);
    const int start = Weapon().LV = reason == Top ? 98 : 1;
    Weapon().FailCnt = 0;
    // The first two levels cost 3 and 7.
    user.EquipmentDia = reason == Rubies ? 10 : 100000;
    SlotInfoPopup& popup = Open();
    popup.EquipSlotUpToggle->SetOn(true);
    for (int attempt = 0; attempt < 2; ++attempt) {
      // Twenty failures add 100 %, so the next roll must succeed. A success sets the count back to
      // 0, so it is filled again before each attempt.
      Weapon().FailCnt = 20;
      // Just the first attempt is pressed; the second comes from the toggle during the wait.
      attempt == 0 ? popup.LevelUpBtn->Press() : Wait(2);
      Wait(1.3f);
    }
    if (reason == StopButton) popup.DisableCompleteBtn->Press();
    if (reason == Closed) content.DeactivateHero();
    // This is time enough for a third attempt, which must not come.
    Wait(2.2f);
    EXPECT_EQ(Weapon().LV, start + 2);
    EXPECT_EQ(popup.UpgradeAgainBtn->object->IsShownInTree(), reason != Closed);
    // The stop button turns the stored toggle off; the other three reasons leave it on.
    EXPECT_EQ(Settings::GetInt("EquipSlotUpToggle", 0), reason != StopButton);
  }
}

TEST_F(SlotTest, GoesRoundTheSlotsAndComesBackFromTheStore) {
  SlotInfoPopup& popup = Open();
  // The nine slots form a ring: before slot 0 comes 8, and after 8 comes 0.
  popup.PrevSlotInfoBtn->Press();
  EXPECT_EQ(popup.Slot->Index, 8);
  popup.GetSocketBtn->Press();
  ASSERT_TRUE(content.StorePopup->object->IsShownInTree());
  content.StorePopup->CloseBtn->Press();
  EXPECT_TRUE(popup.object->IsShownInTree());
  popup.NextSlotInfoBtn->Press();
  EXPECT_EQ(popup.Slot->Index, 0);
  EXPECT_EQ(Stacked(), 2);
  popup.SocketInventoryBtn->Press();
  EXPECT_TRUE(IsToast(100083));
}

// --- Jewels

TEST_F(SlotTest, AJewelWithoutAnInventoryEntryStaysInItsSocket) {
  Weapon().LV = 10;
  Weapon().Jewels = {Jewel(0, ATK), Jewel(0, HP), -1, -1};
  const auto& lines = Open().Sockets->EquippedJewelInfo;
  EXPECT_EQ(Weapon().Jewels[0], Jewel(0, ATK));
  // A jewel of 3 % gains a tenth in a slot of its own stat and loses a tenth in another: 3 + 0.3
  // and 3 - 0.3.
  EXPECT_EQ(lines[0]->Stat->Text(), "Attack +3.3% <color=#72FF00>(+0.3%)</color>");
  EXPECT_EQ(lines[1]->Stat->Text(), "HP +2.7% <color=#DFB925>(-0.3%)</color>");
  EXPECT_TRUE(lines[2]->Locked->IsShown());
}

TEST_F(SlotTest, SetsTheBestJewelsWithTwoOfAStatAtMost) {
  Weapon().LV = 30;
  user.JewelDict = {{Jewel(5, ATK), 2}, {Jewel(4, ATK), 1}, {Jewel(3, ATK), 1},
                    {Jewel(7, CRI), 1}, {Jewel(6, DEF), 1}, {Jewel(6, HP), 1}};
  JewelInventory& page = OpenJewels();
  EXPECT_TRUE(page.EquipAllDot->IsShown());
  page.EquipAllBtn->Press();
  // Grade alone does not decide: the second ATK jewel of grade 5 goes in while the DEF jewel of
  // grade 6 stays out. The other ATK jewels stay out because two of a stat are the limit.
  EXPECT_EQ(Weapon().Jewels, (std::array{Jewel(5, ATK), Jewel(5, ATK), Jewel(7, CRI), Jewel(6, HP)}));
  EXPECT_EQ(IdsOf(*page.JewelScroll), (std::vector{Jewel(6, DEF), Jewel(4, ATK), Jewel(3, ATK)}));
  EXPECT_EQ(page.JewelScroll->ElementCount(), 16);

  // A third of a stat is refused even as a replacement; another stat replaces the first socket.
  JewelEquipPopup& popup = *page.JewelEquipPopup;
  PressCell(*page.JewelScroll, 2);
  popup.EquipBtn->Press();
  EXPECT_TRUE(IsToast(15503));
  popup.CloseBtn->Press();
  // Cell 0 is the DEF jewel of grade 6. The ATK jewel it pushes out goes back to JewelDict, whose
  // count rises from 0 to 1.
  PressCell(*page.JewelScroll, 0);
  popup.EquipBtn->Press();
  EXPECT_EQ(Weapon().Jewels[0], Jewel(6, DEF));
  EXPECT_EQ(user.JewelDict[Jewel(5, ATK)], 1);

  page.Sockets->JewelSockets[2]->Button->Press();
  popup.UnequipBtn->Press();
  EXPECT_EQ(Weapon().Jewels[2], -1);
  page.Category[4]->Press();
  EXPECT_EQ(IdsOf(*page.JewelScroll), std::vector{Jewel(7, CRI)});
}

TEST_F(SlotTest, AnotherCopyOfAJewelComesBeforeALowerGrade) {
  Weapon().LV = 30;
  user.JewelDict = {{Jewel(0, ATK), 1}, {Jewel(7, HP), 2}, {Jewel(0, DEF), 1}, {Jewel(0, CRI), 1}};
  EXPECT_EQ(SlotGrowth(0).FillSockets(), 4);
  EXPECT_EQ(Weapon().Jewels, (std::array{Jewel(0, ATK), Jewel(7, HP), Jewel(7, HP), Jewel(0, DEF)}));

  // The slot's own stat is no reason to leave out others of a higher grade.
  user.JewelDict = {{Jewel(3, ATK), 2}, {Jewel(4, HP), 1}, {Jewel(4, DEF), 1}, {Jewel(4, CRI), 1}};
  Weapon().Jewels = {-1, -1, -1, -1};
  EXPECT_EQ(SlotGrowth(0).FillSockets(), 4);
  // One ATK jewel of grade 3 fills the socket that the three of grade 4 leave free; its second
  // copy stays out.
  EXPECT_EQ(Weapon().Jewels, (std::array{Jewel(3, ATK), Jewel(4, HP), Jewel(4, DEF), Jewel(4, CRI)}));
}

TEST_F(SlotTest, ALockedSocketTakesNoJewel) {
  user.JewelDict = {{0, 1}};
  EXPECT_FALSE(SlotGrowth(0).PutJewel(0, 0));
  EXPECT_EQ(user.JewelDict[0], 1);
}

TEST_F(SlotTest, TheHammerPaysOnceAtThePress) {
  Weapon().LV = 5;
  user.EquipmentDia = 0;
  user.JewelDict = {{Jewel(4, HP), 1}, {Jewel(3, HP), 1}, {Jewel(2, HP), 2}};
  JewelInventory& page = OpenJewels();
  page.DecomposeBtn->Press();
  JewelDecompose& hammer = *page.DecomposeFrame;
  hammer.DecomposeBtn->Press();
  EXPECT_TRUE(IsToast(100085));

  // Value 3 selects the grades below 3, so just the two jewels of grade 2 are counted.
  hammer.Option->SetValue(3);
  hammer.DecomposeAllBtn->Press();
  const int yield = 2 * YieldOf(Jewel(2, HP));
  EXPECT_EQ(hammer.DecomposeDia->Text(), NumberText(yield));
  hammer.DecomposeBtn->Press();
  // The rubies are there before the animation ends. The second press, the back key and the wait
  // that follow must neither pay again nor take the sum back.
  EXPECT_EQ(user.EquipmentDia, yield);
  hammer.DecomposeBtn->Press();
  PressBack();
  Wait(2);
  EXPECT_EQ(user.EquipmentDia, yield);
  EXPECT_EQ(user.JewelDict.at(Jewel(2, HP)), 0);
  EXPECT_TRUE(hud->RewardWindow->object->IsShown());
  EXPECT_EQ(hammer.DecomposeDia->Text(), "0");

  hammer.Option->SetValue(0);
  // Cell 1 is pressed twice and so is deselected again, which leaves the grade 4 jewel in cell 0.
  // The hammer asks before it takes that one, unlike those of grade 2.
  for (const int cell : {1, 0, 1}) PressCell(*hammer.Scroll, cell);
  hammer.DecomposeBtn->Press();
  ASSERT_TRUE(IsAsking());
  Answer(true);
  EXPECT_EQ(user.EquipmentDia, yield + YieldOf(Jewel(4, HP)));
  EXPECT_EQ(user.JewelDict.at(Jewel(3, HP)), 1);
}

// Pieces are worth their price in gold, and jewels their yield in rubies: the totals never change.
TEST_F(SlotTest, NothingAppearsOrVanishesInARandomRun) {
  // With a fixed seed, a failure at some turn can be repeated.
  Random::Seed(11);
  for (EquipmentSlotData& slot : user.EquipmentSlotDatas) slot.LV = 5 + 4 * slot.ID;
  user.BoxLevel = 21;
  user.Gold = 0;
  for (int i = 0; i < 60; ++i) root->AddEquipment(Random::Range(0, 324));
  for (int i = 0; i < 150; ++i) root->AddJewel(Random::Range(0, 72));
  // The inventory includes worn pieces, so wearing one changes nothing here, while jewels in
  // sockets are missing from JewelDict and are added from the slots. BoxLevel must not change
  // during the run, because SalePrice depends on it.
  const auto worth = [this] {
    double gold = user.Gold;
    int rubies = user.EquipmentDia;
    for (const auto& piece : user.InvenEquipmentDic) gold += SalePrice(*piece);
    for (const auto& [id, count] : user.JewelDict) rubies += YieldOf(id) * std::abs(count);
    for (const EquipmentSlotData& slot : user.EquipmentSlotDatas)
      for (const int id : slot.Jewels) rubies += id < 0 ? 0 : YieldOf(id);
    return std::pair(gold, rubies);
  };
  const auto start = worth();

  for (int turn = 0; turn < 150; ++turn) {
    JewelInventory& page = OpenJewels(Random::Range(0, 9));
    EquipmentFrame& tab = *page.object->GetInParents<EquipmentFrame>();
    const auto pressTwice = [](Ref<Button> button) {
      for (int presses = Random::Between(1, 2); presses > 0; --presses) button->Press();
    };
    const auto spare = root->GetEquipmentsExceptSlot();
    // Range leaves out its upper limit, so selling everything, which is case 7, happens just once,
    // at turn 140. Earlier it would leave the other actions without spare pieces.
    switch (const int action = turn == 140 ? 7 : Random::Range(0, 7)) {
      case 0: pressTwice(page.EquipAllBtn); break;
      case 1:
        PressCell(*page.JewelScroll, Random::Range(0, 12));
        page.JewelEquipPopup->JewelSockets[Random::Range(0, 4)]->Button->Press();
        pressTwice(page.JewelEquipPopup->EquipBtn);
        break;
      case 2:
        page.Sockets->JewelSockets[Random::Range(0, 4)]->Button->Press();
        if (IsOpen(page.JewelEquipPopup)) pressTwice(page.JewelEquipPopup->UnequipBtn);
        break;
      case 3:
        page.DecomposeBtn->Press();
        for (int i = 0; i < 2; ++i) PressCell(*page.DecomposeFrame->Scroll, Random::Range(0, 20));
        pressTwice(page.DecomposeFrame->DecomposeBtn);
        break;
      case 4:
      case 5:
        if (spare.empty()) break;
        tab.ActivateEquipmentInfo(spare[Random::Range(0, int(spare.size()))]);
        pressTwice(action == 4 ? content.EquipmentInfoPopup->EquipButton : content.EquipmentInfoPopup->SellBtn);
        break;
      case 6: pressTwice(tab.EquipBtn); break;
      default: pressTwice(tab.SellBtn);
    }
    if (IsAsking()) Answer(true);
    Step();
    // This happens at turns 24, 49 and so on up to 149. A piece or jewel that the documents do not
    // hold would show at once as a changed total.
    if (turn % 25 == 24) SaveAndReload();
    ASSERT_EQ(worth(), start) << "turn " << turn;
  }
  EXPECT_GT(user.Gold, 0);
  // After the reloads, an id in EquippedList must still find its piece, and -1 must find none.
  for (int slot = 0; slot < EquipmentSlotCount; ++slot) EXPECT_EQ(bool(WornPiece(slot)), user.EquippedList[slot] != -1);
}

}  // namespace

}  // namespace kestrune
