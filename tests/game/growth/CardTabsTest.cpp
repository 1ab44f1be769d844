#include "engine/ui/WidgetGroup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/cards/CardInfo.h"
#include "game/growth/cards/CardItem.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/CoworkerSlot.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "tests/game/gacha/CardWindowsTest.h"

namespace kestrune {

namespace {

constexpr CardKind Kinds[] = {CardKind::Skill, CardKind::Coworker, CardKind::Relic};

class CardTabsTest : public CardWindowsTest {
 protected:
  CardTab& Open(CardKind kind) {
    content.CloseAllContent();
    content.object->Show();
    if (kind == CardKind::Relic) {
      content.ActivateDragon(DragonPopup::RelicTab);
      return *content.DragonPopup->DragonRelicFrame;
    }
    content.ActivateHero();
    content.HeroPopup->CategoryBtns.at(kind == CardKind::Skill ? HeroPopup::SkillTab : HeroPopup::CoworkerTab)->Press();
    if (kind == CardKind::Skill) return *content.HeroPopup->SkillFrame;
    return *content.HeroPopup->CoworkerFrame;
  }
  // Another card of that grade for the player.
  static int Give(CardKind kind, int grade, int level = 1, int exp = 0) {
    const CardCollection cards(kind);
    for (const CardRow& row : cards.RowsInListOrder()) {
      if (row.Grade != grade || cards.Owned(row.ID)) continue;
      cards.Grant(row.ID);
      Card& card = const_cast<Card&>(*cards.Owned(row.ID));
      card.LV = level;
      card.Exp = exp;
      return row.ID;
    }
    return -1;
  }
  static CardItem& ItemOf(const CardTab& tab, int id) {
    return **std::ranges::find(tab.ScrollItems, id, [](const Ref<CardItem>& item) { return item->Id(); });
  }
};

TEST_F(CardTabsTest, OneUpgradeSpendsExperienceOverAsManyLevelsAsItPays) {
  struct Case {
    int level, exp, levelAfter;
    const char* gauge;
  };
  for (const CardKind kind : Kinds)
    for (int grade = 0; const Case& each : {Case{1, 11, 3, "0/13"}, {2, 7, 2, "7/8"}, {3, 40, 5, "9/23"}}) {
      const int id = Give(kind, grade++, each.level, each.exp);
      CardTab& tab = Open(kind);
      ItemOf(tab, id).EquipBtn->Press();
      EXPECT_EQ(tab.Info->UpgradeNotice->IsShown(), each.levelAfter > each.level);
      const std::string bonus = tab.BonusHeroStat->Text();
      tab.Info->UpgradeBtn->Press();
      EXPECT_EQ(tab.Cards().Owned(id)->LV, each.levelAfter);
      EXPECT_EQ(tab.Info->GaugeText->Text(), each.gauge);
      EXPECT_EQ(ItemOf(tab, id).ExpText->Text(), each.gauge);
      EXPECT_EQ(tab.BonusHeroStat->Text() != bonus, each.levelAfter > each.level);
      EXPECT_FALSE(tab.UpgradeAllNotice->IsShown());
    }
}

TEST_F(CardTabsTest, SlotsOpenWithTheTutorialAndTheDragonsLevel) {
  struct Case {
    CardKind kind;
    int progress, open;
  };
  using enum CardKind;
  for (const Case& each : {Case{Skill, 12, 1},
                           {Skill, 13, 2},
                           {Skill, 20, 2},
                           {Skill, 21, 3},
                           {Skill, 29, 4},
                           {Skill, 30, 4},
                           {Skill, 31, 5},
                           {Coworker, 16, 1},
                           {Coworker, 17, 2},
                           {Coworker, 25, 2},
                           {Coworker, 26, 3},
                           {Relic, 14, 2},
                           {Relic, 15, 3},
                           {Relic, 44, 4},
                           {Relic, 45, 5},
                           {Relic, 60, 6}}) {
    if (each.kind == Relic)
      user.DragonLevel = each.progress;
    else
      user.Tutorial = Tutorial(each.progress);
    const CardTab& tab = Open(each.kind);
    for (int i = 0; i < std::ssize(tab.Slots); ++i)
      EXPECT_EQ(tab.Slots[i]->IsLockedSlot(), i >= each.open) << each.progress;
  }
}

TEST_F(CardTabsTest, ALockTellsWhatOpensItsSlot) {
  using enum CardKind;
  EXPECT_EQ(Open(Skill).Slots[1]->Opens->Text(), "STAGE 18");
  EXPECT_EQ(Open(Coworker).Slots[2]->Opens->Text(), "STAGE 69");
  EXPECT_EQ(Open(Relic).Slots[2]->Opens->Text(), "Lv.15");
}

TEST_F(CardTabsTest, EquipAllTakesTheHighestGradesAndThenTheHighestLevels) {
  user.Tutorial = Tutorial(20);
  for (const CardKind kind : Kinds) {
    const int weak = Give(kind, 1, 9), low = Give(kind, 3, 2), high = Give(kind, 3, 7);
    CardCollection(kind).SetSlot(0, weak);
    CardTab& tab = Open(kind);
    EXPECT_TRUE(tab.EquipAllNotice->IsShown());
    tab.EquipAllBtn->Press();
    const std::vector<int>& slots = tab.Cards().Equipped();
    EXPECT_EQ(std::vector(slots.begin(), slots.begin() + 3), (std::vector{high, low, -1}));
    EXPECT_FALSE(tab.EquipAllNotice->IsShown() || ItemOf(tab, weak).Equipped->IsShown());

    ItemOf(tab, weak).EquipBtn->Press();
    tab.Info->EquipBtn->Press();
    EXPECT_EQ(tab.Info->MessageText->Text(), Localized(100071));
    EXPECT_FALSE(tab.Cards().IsEquipped(weak));
    tab.Slots[0]->UnequipBtn->Press();
    tab.Info->EquipBtn->Press();
    EXPECT_EQ(std::vector(slots.begin(), slots.begin() + 2), (std::vector{weak, low}));
    EXPECT_TRUE(tab.Info->UnEquipBtn->object->IsShown() && tab.Info->EquippedObj->object->IsShown());
    PressBack();
    EXPECT_EQ(Stacked(), 1);
  }
}

TEST_F(CardTabsTest, AMissingCardCanBeLookedAtButForRelics) {
  for (const auto [kind, text] : {std::pair{CardKind::Skill, 98005}, {CardKind::Coworker, 98006}}) {
    CardTab& tab = Open(kind);
    ItemOf(tab, 2).EquipBtn->Press();
    EXPECT_EQ(tab.Info->GaugeText->Text(), "0/3");
    tab.Info->EquipBtn->Press();
    EXPECT_EQ(Toast(), Localized(text));
    EXPECT_FALSE(tab.Cards().IsEquipped(2));
  }
  CardTab& relics = Open(CardKind::Relic);
  ItemOf(relics, 2).EquipBtn->Press();
  relics.Slots[0]->SlotBtn->Press();
  EXPECT_FALSE(relics.Info->object->IsShown());
  EXPECT_EQ(ItemOf(relics, 2).ExpText->Text(), "0/0");
}

TEST_F(CardTabsTest, UpgradeAllCountsEachRisenCardUpAndRunsTheCloseActionsOnceInOrder) {
  UpgradeAllPopup& result = *content.UpgradeAllPopup;
  Give(CardKind::Relic, 0, 4, 18 + 23 + 28);
  Give(CardKind::Relic, 1, 2, 7);
  Give(CardKind::Relic, 2, 1, 3);
  CardTab& tab = Open(CardKind::Relic);
  tab.UpgradeAllBtn->Press();
  ASSERT_EQ(result.Items().size(), 2u);
  const Label& counter = *result.Items()[0]->UpgradeLevel;
  Wait(0.4f);
  for (const char* shown : {"4", "5", "6", "7", "7"}) {
    EXPECT_EQ(counter.Text(), shown);
    Wait(0.21f);
  }
  EXPECT_EQ(result.Items()[1]->UpgradeLevel->Text(), "2");

  EXPECT_TRUE(result.CombatPowerAlertAction);
  result.CombatPowerAlertAction = Note("power");
  result.CloseAction = Note("close");
  PressBack();
  EXPECT_EQ(Taken(), "close power ");
  tab.UpgradeAllBtn->Press();
  EXPECT_FALSE(result.object->IsShown());
  content.ActivateUpgradeAll({});
  result.CloseBtn->Press();
  EXPECT_EQ(Taken(), "");
}

TEST_F(CardTabsTest, ACoworkersSlotShowsItsBuffAndItsStatInTurns) {
  Give(CardKind::Coworker, 0);
  CardTab& tab = Open(CardKind::Coworker);
  tab.EquipAllBtn->Press();
  const CoworkerSlot& slot = *tab.Slots[0]->Get<CoworkerSlot>();
  const auto note = [&] {
    trace += slot.BuffContent->IsShown() ? "buff " : slot.EquipContent->IsShown() ? "stat " : "none ";
  };
  note();
  Wait(3.6f);
  note();
  // The first press only starts the wait anew.
  for (int i = 0; i < 2; ++i) {
    content.HeroPopup->CoworkerFrame->InfoBtn->Press();
    note();
  }
  slot.UnequipBtn->Press();
  Wait(3.6f);
  note();
  EXPECT_EQ(Taken(), "buff stat stat buff none ");
  EXPECT_TRUE(slot.UnequipContent->IsShown());
}

TEST_F(CardTabsTest, EachTabLeadsToItsOwnSummon) {
  for (const CardKind kind : Kinds) {
    CardTab& tab = Open(kind);
    tab.ShopBtn->Press();
    EXPECT_FALSE(tab.object->IsShownInTree());
    EXPECT_TRUE(content.SummonPopup->Category.at(int(kind))->IsShownInTree());
  }
}

}  // namespace

}  // namespace kestrune
