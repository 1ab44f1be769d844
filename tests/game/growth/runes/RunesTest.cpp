#include "engine/base/Random.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/growth/dragons/EquipItemInfo.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/DragonSwordRuneSlot.h"
#include "game/growth/runes/RuneCards.h"
#include "game/growth/runes/SwordRuneDecompose.h"
#include "game/growth/runes/SwordRuneFusion.h"
#include "game/growth/runes/SwordRuneFusionResult.h"
#include "tests/game/growth/equipment/GearTest.h"

namespace kestrune {

namespace {

// Attack runes are material for the first fusion rune, life runes for the third.
enum Kind { Attack, Life, Guard };
constexpr int Rune(int grade, Kind kind = Attack) {
  return grade * 7 + kind;
}
constexpr int Nothing = -1;

class RunesTest : public GearTest {
 protected:
  static DragonSwordRuneFrame& Open() { return GearedPlayer::OpenRunes(); }
  SwordRuneFusion& OpenAltar(int fusionRune = 0) {
    user.DragonSwordLevel = std::max(user.DragonSwordLevel, 10);
    Open().FusionBtn->Press();
    SwordRuneFusion& altar = *content.DragonPopup->SwordRuneFusion;
    altar.FusionRuneCategorys.at(fusionRune)->Press();
    return altar;
  }
  std::map<int, int>& Reserve() { return user.DragonSwordRuneDict; }
  std::vector<int>& Slots() { return user.DragonSwordRuneList; }
};

TEST_F(RunesTest, SlotsOpenWithTheSword) {
  for (const auto& [level, open] : {std::pair{1, 2}, {3, 3}, {5, 4}, {9, 5}, {10, 6}}) {
    user.DragonSwordLevel = level;
    DragonSwordRuneFrame& tab = Open();
    EXPECT_EQ(std::ranges::count_if(tab.SwordRuneSlots, [](auto slot) { return slot->Unlocked->IsShown(); }), open);
    EXPECT_EQ(tab.SwordRuneView->ElementCount(), 15);
    EXPECT_EQ(tab.BonusHeroStat->Text(), "+0%");
    tab.FusionBtn->Press();
    EXPECT_EQ(IsOpen(content.DragonPopup->SwordRuneFusion), level >= 10);
  }
  EXPECT_EQ(Toast(), Localized(100092, 10));
}

TEST_F(RunesTest, TheCardPlacesAndTakesOutOneCopy) {
  Reserve() = {{Rune(0), 3}};
  DragonSwordRuneFrame& tab = Open();
  SwordRuneInfoPopup& card = *tab.SwordRuneInfoPopup;
  EXPECT_TRUE(tab.EquipAllNotice->IsShown());
  for (int i = 0; i < 3; ++i) {
    PressCell(*tab.SwordRuneView, 0);
    card.EquipBtn->Press();
    card.EquipBtn->Press();
    PressBack();
    EXPECT_TRUE(!card.object->IsShown() && tab.object->IsShownInTree());
    // A further copy fits into the second slot.
    EXPECT_EQ(tab.EquipAllNotice->IsShown(), i == 0);
  }
  EXPECT_EQ(card.MessageText->Text(), LocalizedText(100071));
  EXPECT_EQ(Reserve()[Rune(0)], 1);
  EXPECT_EQ(tab.BonusHeroStat->Text(), "+4%");
  EXPECT_FALSE(tab.EquipAllNotice->IsShown());

  tab.SwordRuneSlots[0]->UnequipBtn->Press();
  EXPECT_EQ(Reserve()[Rune(0)], 2);
  EXPECT_EQ(tab.EquipSwordRune(Rune(5)), -1);
}

TEST_F(RunesTest, EquipAllTakesTheBestAroundTheFusionRunes) {
  user.DragonSwordLevel = 5;
  user.FusionRunes[1].LV = 1;
  Slots() = {Rune(6), Rune(0), Rune(6), Nothing, Nothing, Nothing};
  Reserve() = {{Rune(2, Guard), 1}, {Rune(2, Life), 1}, {Rune(2), 1}};
  DragonSwordRuneFrame& tab = Open();
  EXPECT_EQ(Reserve()[Rune(0)], 1);
  tab.EquipAllBtn->Press();
  EXPECT_EQ(Slots(), (std::vector{Rune(6), 10001, Rune(6), Rune(2), Nothing, Nothing}));
  EXPECT_EQ(IdsOf(*tab.SwordRuneView), (std::vector{Rune(2, Life), Rune(2, Guard), Rune(0)}));
}

TEST_F(RunesTest, AnUpgradeKeepsTheRuneWhereItIs) {
  const int cost = FindRuneUpgrade(6)->EnhanceCost;
  Slots()[0] = Slots()[1] = Rune(6);
  Reserve() = {{Rune(6), 2}};
  user.DragonTear = cost - 1;
  DragonSwordRuneFrame& tab = Open();
  SwordRuneInfoPopup& card = *tab.SwordRuneInfoPopup;
  tab.SwordRuneSlots[1]->SwordRuneBtn->Press();
  card.UpgradeBtn->Press();
  EXPECT_TRUE(IsToast(100022));

  user.DragonTear = 2 * cost;
  card.UpgradeBtn->Press();
  card.UpgradeBtn->Press();
  EXPECT_TRUE(IsToast(100134));
  EXPECT_FALSE(card.Price->object->IsShown());
  EXPECT_EQ(Slots()[0], Rune(6));
  EXPECT_EQ(Slots()[1], Rune(7));
  EXPECT_EQ(UpgradeRuneGrade(Rune(6), 1), Rune(6));

  PressCell(*tab.SwordRuneView, 0);
  card.UpgradeBtn->Press();
  EXPECT_EQ(Reserve(), (std::map<int, int>{{Rune(6), 1}, {Rune(7), 1}}));
  EXPECT_EQ(user.DragonTear, 0);
}

// --- Fusion

TEST_F(RunesTest, AThirdMaterialDropsTheFirst) {
  Reserve() = {{Rune(7), 1}, {Rune(5), 2}, {Rune(3), 1}, {Rune(7, Life), 1}};
  SwordRuneFusion& altar = OpenAltar();
  EXPECT_EQ(IdsOf(*altar.RuneScroll), (std::vector{Rune(7), Rune(5), Rune(5)}));
  altar.FusionBtn->Press();
  EXPECT_TRUE(IsToast(100093));
  for (const int cell : {0, 1, 2}) PressCell(*altar.RuneScroll, cell);
  EXPECT_EQ(altar.FusionList, (std::array{1, 2}));
  EXPECT_EQ(altar.Probability->Text(), "30%");
  EXPECT_EQ(altar.GetFusionPrice(), 500);
  for (const int cell : {1, 0}) PressCell(*altar.RuneScroll, cell);
  EXPECT_EQ(altar.FusionList, (std::array{0, 2}));

  user.DragonTear = 499;
  altar.FusionBtn->Press();
  EXPECT_TRUE(IsToast(100022));
  EXPECT_EQ(Reserve()[Rune(7)], 1);
}

TEST_F(RunesTest, AFusionIsDrawnAndPaidOnceAtThePress) {
  for (const auto& [roll, level] : {std::pair{41, 9}, {40, 10}}) {
    user.FusionRunes[0].LV = 9;
    user.DragonTear = 5000;
    Reserve() = {{Rune(7), 4}};
    SwordRuneFusion& altar = OpenAltar();
    for (const int cell : {0, 1}) PressCell(*altar.RuneScroll, cell);
    EXPECT_EQ(altar.Probability->Text(), "41%");
    GearedPlayer::SeedNextRoll(0, 100, roll);
    altar.FusionBtn->Press();
    EXPECT_EQ(user.FusionRunes[0].LV, level);
    altar.FusionBtn->Press();
    PressBack();
    Wait(2.6f);
    EXPECT_EQ(user.DragonTear, 5000 - 1175);
    EXPECT_EQ(Reserve()[Rune(7)], 2);
    EXPECT_EQ(IsOpen(content.DragonPopup->FusionResult), level == 10);
  }
  EXPECT_EQ(content.DragonPopup->FusionResult->StatItems[0]->CurrStat->Text(),
            NumberText(root->GetHeroPVPStat(StatType::PATK)) + "%");
}

TEST_F(RunesTest, ANewFusionRuneTakesItsSlotEvenWhenTheWindowCloses) {
  user.DragonTear = 500;
  Slots()[2] = Rune(1);
  Reserve() = {{Rune(7, Life), 2}};
  SwordRuneFusion& altar = OpenAltar(2);
  for (const int cell : {0, 1}) PressCell(*altar.RuneScroll, cell);
  GearedPlayer::SeedNextRoll(0, 100, 0);
  altar.FusionBtn->Press();
  SaveAndReload();
  EXPECT_EQ(Slots()[2], 10002);
  EXPECT_EQ(Reserve()[Rune(1)], 1);
  EXPECT_FALSE(OpenAltar().IsBusy());
}

TEST_F(RunesTest, AFusionWithoutAChanceAsksFirst) {
  user.FusionRunes[0].LV = 25;
  user.DragonTear = 2375;
  Reserve() = {{Rune(4), 2}};
  SwordRuneFusion& altar = OpenAltar();
  for (const int cell : {0, 1}) PressCell(*altar.RuneScroll, cell);
  EXPECT_EQ(altar.Probability->Text(), "-5%");
  altar.FusionBtn->Press();
  EXPECT_EQ(user.DragonTear, 2375);
  Answer(true);
  EXPECT_EQ(user.DragonTear, 0);
  EXPECT_EQ(user.FusionRunes[0].LV, 25);
}

TEST_F(RunesTest, CardsAndTheOverviewShowWhatTheHeroGets) {
  user.FusionRunes[0].LV = 3;
  user.DragonSwordLevel = 5;
  DragonSwordRuneFrame& tab = Open();
  const std::string attack = NumberText(root->GetHeroPVPStat(StatType::PATK)) + "%";
  tab.SwordRuneSlots[0]->SwordRuneBtn->Press();
  EXPECT_NE(tab.FusionRuneInfoPopup->Descr->Text().find("+" + attack), std::string::npos);
  EXPECT_EQ(tab.FusionRuneInfoPopup->BonusStatText->Text(), tab.BonusHeroStat->Text());

  const auto& rows = content.EquipInfoPopup->ItemList;
  content.ActivateEquipInfo(EquipInfoPopup::RunePage);
  EXPECT_EQ(rows[0]->FusionRuneStatList[0]->Text(), attack);
  EXPECT_TRUE(rows[3]->Unequipped->IsShownInTree());
  EXPECT_EQ(rows[4]->LockedText->Text(), Localized(100049) + " 7");

  const DragonRelicData& relic = *root->GameData->TableDataDic<DragonRelicData>().begin();
  root->AddDragonRelicCard(relic.ID);
  user.DragonRelicDic.at(relic.ID).LV = 3;
  user.DragonRelicList[3] = relic.ID;
  user.DragonLevel = 44;
  content.ActivateEquipInfo(EquipInfoPopup::RelicPage);
  EXPECT_EQ(rows[3]->OptionValue->Text(), NumberText(relic.StatValue + 2 * relic.StatMOD) + "%");
  EXPECT_TRUE(rows[4]->Locked->IsShown());
  EXPECT_EQ(rows[4]->LockedText->Text(), Localized(90803, 45));
}

// --- Decomposition

TEST_F(RunesTest, BreakingPaysOnlyWhatIsHeldAndCountsOnceForTheQuest) {
  Reserve() = {{Rune(1), 2}, {Rune(3), 1}};
  user.DragonTear = 0;
  Open().DecomposeBtn->Press();
  SwordRuneDecompose& hammer = *content.DragonPopup->SwordRuneDecompose;
  hammer.DecomposeAllBtn->Press();
  hammer.DecomposeAllBtn->Press();
  EXPECT_EQ(hammer.DecomposeList.size(), 3u);
  Reserve()[Rune(1)] = 1;
  hammer.DecomposeBtn->Press();
  hammer.DecomposeBtn->Press();
  EXPECT_EQ(user.DragonTear, FindRuneUpgrade(1)->DecomposAmount + FindRuneUpgrade(3)->DecomposAmount);
  EXPECT_EQ(Reserve()[Rune(1)], 0);
  for (const DailyQuestData& quest : root->GameData->TableDataDic<DailyQuestData>())
    if (quest.QuestType == DailyQuestType::RuneDecompose) EXPECT_EQ(user.DailyQuestDic.at(quest.ID).Progress, 1);
  Wait(2);
  hammer.CloseBtn->Press();
  EXPECT_TRUE(IsOpen(content.DragonPopup->DragonSwordRuneFrame));
}

TEST_F(RunesTest, NoRuneAppearsOrVanishesInARandomRun) {
  Random::Seed(5);
  user.DragonSwordLevel = 10;
  user.DragonTear = 1000000;
  for (int i = 0; i < 250; ++i) root->AddDragonSwordRune(Random::Range(0, 56));
  const auto owned = [this] {
    std::map<int, int> counts = Reserve();
    for (const int id : Slots())
      if (id != Nothing && !IsFusionRune(id)) ++counts[id];
    std::erase_if(counts, [](const auto& entry) { return entry.second == 0; });
    return counts;
  };
  const auto pressTwice = [](Ref<Button> button) {
    button->Press();
    button->Press();
  };

  for (int turn = 0; turn < 200; ++turn) {
    std::map<int, int> expected = owned();
    int tears = user.DragonTear;
    DragonSwordRuneFrame& tab = Open();
    SwordRuneInfoPopup& card = *tab.SwordRuneInfoPopup;
    const int slot = Random::Range(0, 6), cell = Random::Range(0, 10), action = Random::Range(0, 6);
    if (action == 0) {
      pressTwice(tab.EquipAllBtn);
    } else if (action == 1) {
      pressTwice(tab.SwordRuneSlots[slot]->UnequipBtn);
    } else if (action == 2) {
      PressCell(*tab.SwordRuneView, cell);
      pressTwice(card.EquipBtn);
      if (cell % 2) pressTwice(card.UnEquipBtn);
    } else if (action == 3) {
      const bool inSlot = FindSwordRune(Slots()[slot]) && cell % 2;
      const DragonSwordRuneData& row = *FindSwordRune(inSlot ? Slots()[slot] : IdsOf(*tab.SwordRuneView).back());
      inSlot ? tab.SwordRuneSlots[slot]->SwordRuneBtn->Press() : tab.ShowSwordRuneInfo(row.ID, false);
      card.UpgradeBtn->Press();
      if (row.Grade < 7) {
        --expected[row.ID];
        ++expected[row.NextRuneId];
        tears -= FindRuneUpgrade(row.Grade)->EnhanceCost;
      }
    } else if (action == 4) {
      SwordRuneFusion& altar = OpenAltar(slot);
      if (altar.RuneScroll->Entries().size() < 2) continue;
      for (const int material : {0, 1}) {
        PressCell(*altar.RuneScroll, material);
        --expected[altar.RuneScroll->Entries()[material].id];
      }
      tears -= 500 + 75 * user.FusionRunes[slot].LV;
      pressTwice(altar.FusionBtn);
    } else {
      tab.DecomposeBtn->Press();
      SwordRuneDecompose& hammer = *content.DragonPopup->SwordRuneDecompose;
      const GridItem rune = hammer.Scroll->Entries().at(cell);
      PressCell(*hammer.Scroll, cell);
      --expected[rune.id];
      tears += FindRuneUpgrade(rune.grade)->DecomposAmount;
      pressTwice(hammer.DecomposeBtn);
    }
    if (IsAsking()) Answer(true);
    Step();
    if (turn % 25 == 24) SaveAndReload();
    std::erase_if(expected, [](const auto& entry) { return entry.second == 0; });
    ASSERT_EQ(owned(), expected) << "turn " << turn;
    ASSERT_EQ(user.DragonTear, tears) << "turn " << turn;
    for (int i = 0; i < RuneSlotCount; ++i) ASSERT_EQ(Slots()[i] == FirstFusionRune + i, user.FusionRunes[i].LV > 0);
  }
}

}  // namespace

}  // namespace kestrune
