#include <set>

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/gacha/GachaInfoPopup.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/gacha/GachaReadyPopup.h"
#include "game/gacha/StoreListItem.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/state/SaveManager.h"
#include "tests/game/gacha/CardWindowsTest.h"

namespace kestrune {

namespace {

constexpr int Skills = SummonCategory::Skill, Coworkers = SummonCategory::Coworker, Relics = SummonCategory::Relic;

class SummonTest : public CardWindowsTest {
 protected:
  void Open(int category) {
    content.object->Show();
    content.ActivateSummonPopup();
    menu.CategoryBtn.at(category)->Press();
  }
  void OwnEverything(int category) {
    const CardCollection& cards = SummonCategory::At(category).Cards;
    for (const CardRow& row : cards.Rows()) cards.Grant(row.ID);
  }
  static int Copies(int category) {
    const CardCollection& cards = SummonCategory::At(category).Cards;
    int copies = 0;
    for (const CardRow& row : cards.OwnedBestFirst()) copies += cards.Owned(row.ID)->Exp + 1;
    return copies;
  }
  int Revealed() const {
    return int(std::ranges::count_if(window.ItemList(), [](const auto& cell) { return cell->Fx->object->IsShown(); }));
  }
  // Taps the presented cards away until the last cell is out.
  void FinishReveal() {
    for (int quiet = 0; quiet < 10; Step()) {
      quiet = panel.object->IsShown() || Revealed() < std::ssize(window.ItemList()) ? 0 : quiet + 1;
      if (panel.object->IsShown()) panel.OnBackButtonPressed();
    }
  }

  SummonPopup& menu = *content.SummonPopup;
  GachaPopup& window = *content.GachaPopup;
  GachaNewItem& panel = *window.GachaNewItem;
  GachaNoticePopup& notice = *content.GachaNoticePopup;
};

TEST_F(SummonTest, ABatchTakesTheTicketsHeldAndEightyRubiesForEachMissingOne) {
  struct Case {
    int category, button, tickets, rubies;
    const char* price;
    int ticketsLeft, rubiesLeft, cards;
    const char *id = "", *used = "";
  };
  const Case cases[] = {
      {Relics, 2, 30, 5, "30", 0, 5, 30, "summon_relic_3", R"([{"dia":0,"ticket":30}])"},
      {Coworkers, 1, 12, 0, "10", 2, 0, 10, "summon_coworker_2", R"([{"dia":0,"ticket":10}])"},
      {Skills, 1, 7, 1000, "240", 0, 760, 10, "summon_skill_2", R"([{"dia":240,"ticket":7}])"},
      {Skills, 0, 0, 80, "80", 0, 0, 1, "summon_skill_1", R"([{"dia":80,"ticket":0}])"},
      {Skills, 0, 0, 79, "80", 0, 79, 0},
      {Coworkers, 2, 29, 79, "80", 29, 79, 0},
  };
  user.ShowGachaNotice = false;
  for (const Case& each : cases) {
    SCOPED_TRACE(&each - cases);
    user.*SummonCategory::At(each.category).TicketField = each.tickets;
    user.Dia = each.rubies;
    const int before = Copies(each.category);
    Open(each.category);
    EXPECT_EQ(menu.Prices[each.button]->Text(), each.price);
    EXPECT_EQ(SpriteOf(menu.SummonButtons[each.button]) == Sprite::Find("ui_summon_btn_gray"), each.cards == 0);
    menu.SummonButtons[each.button]->Press();
    EXPECT_EQ(SummonCategory::At(each.category).Tickets(), each.ticketsLeft);
    EXPECT_EQ(user.Dia, each.rubiesLeft);
    EXPECT_EQ(Copies(each.category) - before, each.cards);
    EXPECT_EQ(TakeItemInfo(), each.cards == 0);
    ASSERT_EQ(window.object->IsShown(), each.cards > 0);
    if (each.cards == 0) continue;
    EXPECT_EQ(window.EventProperties()["summon_id"].AsText(), each.id);
    EXPECT_EQ(window.EventProperties()["used_resource"].Write(), each.used);
    window.CloseBtn->Press();
    EXPECT_EQ(Stacked(), 1);
  }
}

TEST_F(SummonTest, RubiesAreSpentOnlyAtOkAndOnlyWhileBothBalancesStillHold) {
  const auto ask = [this] {
    user.SkillTicket = 9;
    user.Dia = 80;
    Open(Skills);
    menu.SummonButtons[1]->Press();
    EXPECT_TRUE(notice.object->IsShown());
  };
  ask();
  EXPECT_EQ(notice.Dia->Text() + " " + notice.Ticket->Text(), "80 9");
  PressBack();
  EXPECT_EQ(user.SkillTicket + user.Dia, 89);

  ask();
  user.Dia = 79;
  notice.OKBtn->Press();
  EXPECT_TRUE(TakeItemInfo());
  EXPECT_EQ(user.SkillTicket, 9);

  ask();
  user.SkillTicket = 8;
  notice.OKBtn->Press();
  EXPECT_EQ(user.Dia, 80);
  EXPECT_EQ(Copies(Skills), 0);

  ask();
  notice.Toggle->Press();
  notice.OKBtn->Press();
  EXPECT_EQ(user.SkillTicket + user.Dia, 0);
  EXPECT_EQ(Copies(Skills), 10);
  EXPECT_FALSE(user.ShowGachaNotice || notice.object->IsShown());
  EXPECT_TRUE(user.CanSetNewArenaSkill);
  EXPECT_EQ(Settings::GetInt("CanSetNewWorldBossSkill"), 1);
}

TEST_F(SummonTest, TheDrawGivesTheOddsThatAreShown) {
  constexpr int Draws = 100000;
  Random::Seed(7);
  for (const auto [index, level] : {std::pair{Skills, 1}, {Coworkers, 9}, {Relics, 20}}) {
    const SummonCategory& category = SummonCategory::At(index);
    user.*category.LevelField = level;
    Open(index);
    menu.GachaInfo->Press();
    const GachaInfoPopup& odds = *menu.GachaInfoPopup;
    EXPECT_EQ(odds.PrevBtn->object->IsShown(), level > 1);
    EXPECT_EQ(odds.NextBtn->object->IsShown(), level < 20);

    const GradePool<CardRow> candidates = category.Candidates(level);
    std::array<int, SummonGrades> drawn{};
    for (int i = 0; i < Draws; ++i) ++drawn.at(category.Draw(candidates).Grade);
    for (int grade = 0; grade < SummonGrades; ++grade) {
      const double shown = std::stod(odds.Items[grade]->Probability->Text()) / 100;
      EXPECT_NEAR(drawn[grade], shown * Draws, 4 * std::sqrt(Draws * shown * (1 - shown))) << index << " " << grade;
    }
  }
  EXPECT_EQ(GachaProbabilityItem::ChanceText(1250), "12.50%");
  EXPECT_EQ(GachaProbabilityItem::ChanceText(12.7), "0.12%");
}

TEST_F(SummonTest, AtEveryLevelTheShownOddsAddUpAndEveryShownGradeHasACard) {
  for (const int index : {Skills, Coworkers, Relics}) {
    const SummonCategory& category = SummonCategory::At(index);
    ASSERT_EQ(category.MaxLevel(), category.WeightLevels());
    for (int level = 1; level <= category.MaxLevel(); ++level) {
      const GradeWeights weights = category.Weights(level).value();
      const GradePool<CardRow> candidates = category.Candidates(level);
      EXPECT_EQ(std::accumulate(weights.begin(), weights.end(), 0), 10000) << index << " " << level;
      for (int grade = 0; grade < SummonGrades; ++grade)
        if (weights[grade] >= 1) EXPECT_EQ(candidates.Pick(grade).Grade, grade) << index << " " << level;
    }
  }
}

TEST_F(SummonTest, EventCardsComeOnlyToTheirOwners) {
  const auto drawable = [](int index, int level) {
    const GradePool<CardRow> candidates = SummonCategory::At(index).Candidates(level);
    std::set<int> ids;
    for (int i = 0; i < 800; ++i) ids.insert(candidates.Pick(i % SummonGrades).ID);
    return ids;
  };
  EXPECT_FALSE(drawable(Coworkers, 20).contains(21));
  root->AddCoworkerCard(21);
  EXPECT_TRUE(drawable(Coworkers, 20).contains(21));
  EXPECT_FALSE(drawable(Coworkers, 20).contains(22));
  const std::set<int> skills = drawable(Skills, 1);
  for (const CardRow& row : SummonCategory::At(Skills).Cards.Rows())
    EXPECT_EQ(skills.contains(row.ID), !row.IsEvent) << row.ID;
}

TEST_F(SummonTest, AGradeWithoutCardsIsPassedOverAndWithNothingToDrawNothingIsPaid) {
  GradePool<CardRow> pool({9999, 1});
  pool.Add({.ID = 5, .Grade = 2});
  EXPECT_FALSE(pool.CanDraw());
  pool.Add({.ID = 6, .Grade = 1});
  EXPECT_EQ(pool.Pick(0).ID, 6);

  const Log::Capture quiet([](Log::Level, std::string_view) {});
  user.RelicTicket = 1;
  user.RelicGachaLevel = 99;
  Open(Relics);
  menu.SummonButtons[0]->Press();
  EXPECT_EQ(user.RelicTicket, 1);
  EXPECT_FALSE(window.object->IsShown());
  menu.GachaInfo->Press();
  EXPECT_EQ(menu.GachaInfoPopup->Items[0]->Probability->Text(), "");
}

TEST_F(SummonTest, ExperienceCarriesOverLevelsIsReplayedAndEndsAtTheCap) {
  const SummonCategory& skills = SummonCategory::At(Skills);
  const int first = *skills.ExpNeeded(1), second = *skills.ExpNeeded(2);
  const SummonProgress far = skills.Advanced({1, 0}, first + second + 3);
  EXPECT_EQ(std::pair(far.Level, far.Exp), std::pair(3, 3));

  user.SkillTicket = 100;
  user.SkillGachaExp = first - 1;
  Open(Skills);
  menu.SummonButtons[1]->Press();
  EXPECT_EQ(std::pair(user.SkillGachaLevel, user.SkillGachaExp), std::pair(2, 9));
  EXPECT_EQ(menu.Level->Text() + " " + window.GachaLevel->Text(), "Lv.2 Lv.1");
  FinishReveal();
  EXPECT_EQ(window.GachaLevel->Text() + " " + window.GachaLevelExp->Text(), FormatText("Lv.2 9/{0}", second));
  EXPECT_TRUE(window.LevelUpFx->object->IsShown());

  user.SkillGachaLevel = skills.MaxLevel();
  window.SummonButtons[2]->Press();
  EXPECT_EQ(std::pair(user.SkillGachaLevel, user.SkillGachaExp), std::pair(skills.MaxLevel(), 9));
  EXPECT_EQ(menu.Exp->Text() + " " + window.GachaLevelExp->Text(), "Max MAX");
}

TEST_F(SummonTest, ABatchIsDrawnAtTheLevelThatItReaches) {
  const auto draw = [this](int level, int exp) {
    user.SkillGachaLevel = level;
    user.SkillGachaExp = exp;
    user.SkillTicket = 100;
    Open(Skills);
    Random::Seed(1);
    menu.SummonButtons[2]->Press();
    std::vector<int> grades;
    for (const Ref<GachaItem>& cell : window.ItemList()) grades.push_back(cell->Grade());
    window.CloseBtn->Press();
    return grades;
  };
  EXPECT_EQ(draw(9, *SummonCategory::At(Skills).ExpNeeded(9) - 1), draw(10, 0));
  EXPECT_NE(draw(9, 0), draw(10, 0)) << "both levels draw the same, so nothing was tried";
}

TEST_F(SummonTest, FirstCopiesAreMarkedAndSoAreTheBestUnlessSkipped) {
  for (const int index : {Skills, Coworkers, Relics})
    for (const bool skip : {false, true}) {
      const SummonCategory& category = SummonCategory::At(index);
      user.HeroSkillDic.clear();
      user.CoworkerDic.clear();
      user.DragonRelicDic.clear();
      user.*category.TicketField = 30;
      user.*category.LevelField = 10;
      Open(index);
      menu.SkipAnimToggle->SetOn(skip);
      menu.SummonButtons[2]->Press();
      std::set<int> seen;
      int highest = 0;
      for (const Ref<GachaItem>& cell : window.ItemList()) {
        const bool isBest = cell->Grade() >= highest && cell->Grade() > 2 && (!skip || index == Coworkers);
        EXPECT_EQ(cell->IsNew, seen.insert(cell->CardID).second || isBest);
        highest = std::max(highest, cell->Grade());
      }
      window.CloseBtn->Press();
    }
}

TEST_F(SummonTest, AMarkedCardStopsTheRevealUntilItIsTappedAway) {
  user.RelicTicket = 10;
  Open(Relics);
  menu.SummonButtons[1]->Press();
  EXPECT_EQ(panel.Exp->Text().substr(panel.Exp->Text().size() - 3), "/ 3");
  PressBack();
  EXPECT_TRUE(panel.object->IsShown());
  Wait(3);
  EXPECT_EQ(Revealed(), 1);
  Tap(panel.Button);
  Step();
  EXPECT_EQ(Revealed(), 2);
  FinishReveal();
  EXPECT_EQ(Stacked(), 2);
}

TEST_F(SummonTest, ASkippedRevealShowsAllAtOnceAndEachMarkedCardForASecond) {
  user.RelicTicket = 30;
  Open(Relics);
  menu.SkipAnimToggle->Press();
  menu.SummonButtons[2]->Press();
  EXPECT_EQ(Revealed(), 30);
  const auto marked = std::ranges::count_if(window.ItemList(), [](const auto& cell) { return cell->IsNew; });
  Wait(float(marked) - 0.1f);
  EXPECT_TRUE(panel.object->IsShown());
  Wait(0.2f + float(marked) / 30);
  EXPECT_FALSE(panel.object->IsShown());

  window.SkipAnimToggle->Press();
  EXPECT_FALSE(menu.SkipAnimToggle->IsOn());
  EXPECT_EQ(Settings::GetInt("SkipAniRelic", -1), 0);
  EXPECT_FALSE(Settings::Has("SkipAniSkill"));
}

TEST_F(SummonTest, ADoubleTapSummonsOnce) {
  OwnEverything(Relics);
  user.RelicTicket = 5;
  Open(Relics);
  menu.SkipAnimToggle->SetOn(true);
  menu.SummonButtons[0]->Press();
  for (const int left : {3, 2}) {
    Look();
    for (int taps = 0; taps < 2; ++taps) Tap(window.SummonButtons[0]);
    EXPECT_EQ(user.RelicTicket, left);
  }
}

TEST_F(SummonTest, TheRepeatGoesOnUntilNeitherTicketsNorRubiesPay) {
  OwnEverything(Skills);
  const int before = Copies(Skills);
  user.ShowGachaNotice = false;
  user.SkillTicket = 995;
  user.Dia = 400 + 799;
  Open(Skills);
  menu.SkipAnimToggle->Press();
  menu.BuyCompletelyToggle->Press();
  menu.SummonButtons[1]->Press();
  Wait(0.7f);
  EXPECT_EQ(Copies(Skills) - before, 10);
  Wait(90);
  EXPECT_EQ(Copies(Skills) - before, 1000);
  EXPECT_EQ(user.Dia, 799);
  EXPECT_TRUE(window.DisableBuyCompleteBtn->object->IsShown());
  EXPECT_FALSE(TakeItemInfo());
  EXPECT_EQ(Stacked(), 2);
  EXPECT_EQ(window.ItemContainer->Children().size(), 10u);
}

TEST_F(SummonTest, StopCloseAndCancelEachEndTheRepeat) {
  OwnEverything(Skills);
  user.Dia = 1000;
  for (const Ref<Button>& end : {window.DisableBuyCompleteBtn, window.CloseBtn, notice.CloseBtn}) {
    const bool asks = end == notice.CloseBtn;
    user.SkillTicket = asks ? 1 : 5;
    Open(Skills);
    menu.SkipAnimToggle->SetOn(true);
    menu.BuyCompletelyToggle->SetOn(true);
    menu.SummonButtons[0]->Press();
    Wait(asks ? 1 : 0.5f);
    ASSERT_TRUE(end->object->IsShownInTree());
    end->Press();
    Wait(2);
    EXPECT_EQ(user.SkillTicket + user.Dia, asks ? 1000 : 1004);
    EXPECT_EQ(menu.BuyCompletelyToggle->IsOn(), end != window.DisableBuyCompleteBtn);
    window.CloseBtn->Press();
  }
}

TEST_F(SummonTest, AHandThatTapsCardsAwayPaysNoRubies) {
  OwnEverything(Relics);
  user.RelicTicket = 15;
  user.Dia = 5000;
  Open(Relics);
  menu.SkipAnimToggle->SetOn(true);
  menu.BuyCompletelyToggle->SetOn(true);
  menu.SummonButtons[1]->Press();
  for (int taps = 0; taps < 30; ++taps) {
    Tap(notice.OKBtn);
    Wait(0.5f);
  }
  EXPECT_TRUE(notice.object->IsShownInTree());
  EXPECT_EQ(user.Dia, 5000);
  Wait(0.5f);
  Tap(notice.OKBtn);
  EXPECT_EQ(user.Dia, 5000 - 5 * 80);
}

TEST_F(SummonTest, OneTapOnStopEndsTheRepeatAtAnyMoment) {
  OwnEverything(Relics);
  user.RelicTicket = 300;
  Open(Relics);
  for (const float moment : {0.1f, 0.6f, 1.1f, 1.6f, 2.1f}) {
    SCOPED_TRACE(moment);
    menu.BuyCompletelyToggle->SetOn(true);
    menu.SummonButtons[1]->Press();
    Wait(moment);
    const int tickets = user.RelicTicket;
    Tap(window.DisableBuyCompleteBtn);
    // A player who taps on hits "Stop" again, and not the summon button below it.
    for (int taps = 0; taps < 3; ++taps) {
      Wait(0.7f);
      Tap(window.SummonButtons[1]);
    }
    Wait(2);
    EXPECT_FALSE(menu.BuyCompletelyToggle->IsOn());
    EXPECT_FALSE(window.DisableBuyCompleteBtn->object->IsShown());
    EXPECT_EQ(user.RelicTicket, tickets);
  }
}

TEST_F(SummonTest, SwitchingTheRepeatOffFreesTheButtonsBelowStop) {
  OwnEverything(Relics);
  user.RelicTicket = 300;
  Open(Relics);
  menu.BuyCompletelyToggle->SetOn(true);
  menu.SummonButtons[1]->Press();
  Wait(0.3f);
  Tap(window.BuyCompletelyToggle);
  EXPECT_FALSE(window.BuyCompletelyToggle->IsOn());
  Wait(5);
  EXPECT_FALSE(window.DisableBuyCompleteBtn->object->IsShown());
  const int tickets = user.RelicTicket;
  Tap(window.SummonButtons[1]);
  Wait(1);
  EXPECT_EQ(user.RelicTicket, tickets - 10);
}

TEST_F(SummonTest, WhoeverTapsOnAfterStopSoonSummonsAgainButNotForRubies) {
  struct Case {
    int tickets;
    bool asks;
  };
  OwnEverything(Relics);
  for (const auto [tickets, asks] : {Case{300, false}, Case{29, false}, Case{19, false}, Case{19, true}}) {
    SCOPED_TRACE(testing::Message() << tickets << " tickets, asks " << asks);
    user.ShowGachaNotice = asks;
    user.RelicTicket = tickets;
    user.Dia = 5000;
    Open(Relics);
    menu.BuyCompletelyToggle->SetOn(true);
    menu.SummonButtons[1]->Press();
    Wait(0.3f);
    Tap(window.DisableBuyCompleteBtn);
    bool hasAsked = false;
    for (int taps = 0; taps < 10; ++taps) {
      Wait(0.5f);
      Tap(window.SummonButtons[1]);
      hasAsked |= notice.object->IsShownInTree();
    }
    EXPECT_EQ(user.RelicTicket < tickets - 10, tickets > 19);
    EXPECT_EQ(hasAsked, asks);
    EXPECT_EQ(user.Dia, 5000);
    if (!asks && tickets < 300) {
      // Once he has read the price and paid, he goes on at his own pace.
      Wait(0.5f);
      for (const int price : {80, 80 + 10 * 80}) {
        Wait(0.5f);
        Tap(window.SummonButtons[1]);
        EXPECT_EQ(user.Dia, 5000 - price);
      }
    }
    window.CloseBtn->Press();
    Wait(1);
  }
}

TEST_F(SummonTest, BackInTheMenuAPriceInRubiesIsReadBeforeItIsPaid) {
  for (const int category : {Relics, Skills}) OwnEverything(category);
  user.ShowGachaNotice = false;
  user.RelicTicket = 10;
  user.SkillTicket = 20;
  user.Dia = 5000;
  Open(Relics);
  menu.SkipAnimToggle->SetOn(true);
  const auto tap = [this](const Ref<Button>& button) {
    Wait(0.5f);
    Tap(button);
  };
  const Ref<Button> summon = menu.SummonButtons[1], skills = menu.CategoryBtn[Skills],
                    relics = menu.CategoryBtn[Relics];
  for (const Ref<Button>& button : {summon, window.CloseBtn, summon, skills, relics, summon}) tap(button);
  EXPECT_EQ(user.RelicTicket, 0);
  EXPECT_EQ(user.Dia, 5000);
  // What takes tickets alone waits for nothing.
  for (const Ref<Button>& button : {skills, summon, window.CloseBtn, relics, summon, skills}) tap(button);
  EXPECT_EQ(user.SkillTicket, 10);
  EXPECT_EQ(user.Dia, 5000);

  // Nobody has read the price while the results and "Stop" lay over it.
  root->AddSkillTicket(20);
  menu.SkipAnimToggle->SetOn(false);
  menu.BuyCompletelyToggle->SetOn(true);
  tap(menu.SummonButtons[2]);
  Wait(0.6f);
  for (const Ref<Button>& button : {window.DisableBuyCompleteBtn, window.CloseBtn, summon}) tap(button);
  EXPECT_EQ(user.SkillTicket, 0);
  EXPECT_EQ(user.Dia, 5000);
  // A player with too few rubies is told so at once.
  user.Dia = 100;
  tap(summon);
  EXPECT_TRUE(TakeItemInfo());
}

TEST_F(SummonTest, WhoTapsNewCardsAwayPaysNoRubiesUnasked) {
  user.ShowGachaNotice = false;
  user.RelicTicket = 10;
  user.Dia = 5000;
  Open(Relics);
  menu.SummonButtons[1]->Press();
  for (int taps = 0; taps < 40; ++taps) {
    Wait(0.5f);
    Tap(window.SummonButtons[1]);
  }
  EXPECT_EQ(Revealed(), 10);
  EXPECT_EQ(user.Dia, 5000);
  Wait(1);
  Tap(window.SummonButtons[1]);
  EXPECT_EQ(user.Dia, 5000 - 10 * 80);
}

TEST_F(SummonTest, TheFirstCoworkerSummonIsFixedAndLeadsToEquipping) {
  Settings::SetInt("SkipAniCoworker", 1);
  user.Tutorial = Tutorial::Pet;
  user.CoworkerTicket = 10;
  root->IsOnTutorial = window.IsTutorialCoworkerTicket = true;
  Open(Coworkers);
  menu.SummonButtons[1]->Press();
  std::vector<int> ids;
  for (const Ref<GachaItem>& cell : window.ItemList()) ids.push_back(cell->CardID);
  EXPECT_EQ(ids, (std::vector{0, 1, 1, 2, 2, 1, 0, 0, 2, 3}));
  EXPECT_FALSE(window.SkipAnimToggle->IsOn() || window.SkipAnimToggle->Interactable);
  EXPECT_EQ(Settings::GetInt("SkipAniCoworker"), 1);

  // The lock on the screen leaves the presented card to be tapped.
  Wait(0.3f);
  const std::string first = panel.Title->Text();
  Tap(panel.Button);
  EXPECT_TRUE(!panel.object->IsShown() || panel.Title->Text() != first);
  Wait(5);
  FollowGuide({window.CloseBtn, menu.CloseButton, hud->HeroButton, content.HeroPopup->CategoryBtns[2],
               content.HeroPopup->CoworkerFrame->EquipAllBtn});
  EXPECT_EQ(user.CoworkerList, (std::vector{3, -1, -1}));
  EXPECT_FALSE(root->IsOnTutorial || window.IsTutorialCoworkerTicket || root->TutorialUI->IsHandActive());
}

TEST_F(SummonTest, TheGuidesLockOutlastsALongLookAtTheFirstCard) {
  user.CoworkerTicket = 10;
  root->IsOnTutorial = window.IsTutorialCoworkerTicket = true;
  Open(Coworkers);
  menu.SummonButtons[1]->Press();
  Wait(13);
  EXPECT_TRUE(panel.object->IsShown() && TouchLock::IsOn());
}

TEST_F(SummonTest, AFixedBatchOfSkillsOrRelicsLeadsThroughUpgradingToEquipping) {
  for (const int category : {Skills, Relics}) {
    SCOPED_TRACE(category);
    const bool isSkill = category == Skills;
    const CardCollection& cards = SummonCategory::At(category).Cards;
    // With this copy the first skill can rise; no relic can.
    if (isSkill) cards.Grant(0);
    content.CloseAllContent();
    content.object->Show();
    isSkill ? content.ActivateHero() : content.ActivateDragon(DragonPopup::RelicTab);
    if (isSkill) content.HeroPopup->CategoryBtns.at(HeroPopup::SkillTab)->Press();
    CardTab& tab =
        isSkill ? static_cast<CardTab&>(*content.HeroPopup->SkillFrame) : *content.DragonPopup->DragonRelicFrame;
    user.SkillTicket = user.RelicTicket = 10;
    root->IsOnTutorial = (isSkill ? window.IsTutorialSkillTicket : window.IsTutorialRelicTicket) = true;
    window.TryGacha(category, 10, 10, 1, 10, false);
    FinishReveal();
    FollowGuide({window.CloseBtn, tab.UpgradeAllBtn});
    ASSERT_EQ(IsOpen(content.UpgradeAllPopup), isSkill);
    if (isSkill) content.UpgradeAllPopup->CloseBtn->Press();
    FollowGuide({tab.EquipAllBtn});
    EXPECT_NE(cards.Equipped().at(0), -1);
    EXPECT_FALSE(root->IsOnTutorial || TouchLock::IsOn());
  }
}

TEST_F(SummonTest, ALockedTabTellsWhenItOpensAndHasNoDot) {
  user.PlayerLevel = 54;
  user.RelicTicket = user.SkillTicket = 1;
  Open(Relics);
  EXPECT_EQ(Toast(), Localized(100097, 55));
  EXPECT_TRUE(menu.Category[Coworkers]->IsShown() && menu.CategoryLocked[Relics]->IsShown());
  EXPECT_TRUE(menu.CategoryDot[Skills]->IsShown());
  EXPECT_FALSE(menu.CategoryDot[Relics]->IsShown() || menu.CategoryDot[Coworkers]->IsShown());
}

TEST_F(SummonTest, TheOlderPanelsHaveTheirOwnPrices) {
  user.SkillTicket = 20;
  user.CoworkerTicket = 14;
  user.Dia = 600;
  const Ref<GachaReadyPopup> ready = Template::Find("Summon/ReadyPopup")->Make<GachaReadyPopup>(content.object);
  ready->Initialize(0);
  EXPECT_EQ(ready->FirstPrice[0]->Text() + " " + ready->SecondPrice[0]->Text(), "80 1280");

  const Ref<StoreListItem> row = Template::Find("Summon/ListItem")->Make<StoreListItem>(content.object);
  row->Initialize(Skills);
  EXPECT_EQ(row->GachaPrice1->Text() + " " + row->GachaPrice2->Text(), "15 700");
  row->GachaBtn2->Press();
  EXPECT_EQ(Toast(), Localized(100022));
  row->GachaBtn1->Press();
  EXPECT_EQ(Copies(Skills), 15);
  EXPECT_EQ(row->Goods->Text(), "5");
}

}  // namespace

}  // namespace kestrune
