#include <map>
#include <numeric>
#include <set>

#include "engine/scene/Template.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TouchLock.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CookLevelData.h"
#include "game/data/records/DishData.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/state/SaveManager.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/restaurant/CookDecompose.h"
#include "game/town/restaurant/CookInventory.h"
#include "game/town/restaurant/CookProbabilityPopup.h"
#include "game/town/restaurant/Cooking.h"
#include "game/town/restaurant/Dishes.h"
#include "game/ui/ContentUI.h"
#include "harness/Sandbox.h"
#include "tests/game/town/CraftsTest.h"

namespace kestrune {

namespace {

using testing::Each;
using testing::ElementsAre;

class RestaurantTest : public CraftsTest {
 protected:
  RestaurantTest() { TownMap::Shown()->RestaurantBtn->Press(); }

  int Dishes() const { return std::accumulate(user.Dishes.begin(), user.Dishes.end(), 0); }
  CookDecompose& OpenDecompose() {
    kitchen.InventoryBtn->Press();
    kitchen.Inventory->DecomposeBtn->Press();
    return *kitchen.Decompose;
  }

  CookContent& kitchen = *TownContent::Open().Cook;
};

TEST_F(RestaurantTest, ACookIsRecordedAtThePressAndClosingFreesTheTouches) {
  kitchen.CookBtn->Press();
  EXPECT_EQ(user.CookTicket, 2);
  EXPECT_THAT(user.Ingredients, Each(19));
  EXPECT_EQ(user.CookExp, 150);
  EXPECT_EQ(Dishes(), 1);
  Wait(0.6f);
  EXPECT_FALSE(root->SaveManger->ChangedDataTypes.Contains(UserData::DataType::Cook));
  EXPECT_TRUE(TouchLock::IsOn());
  PressBack();
  EXPECT_FALSE(kitchen.object->IsShown());
  EXPECT_FALSE(TouchLock::IsOn());

  TownMap::Shown()->RestaurantBtn->Press();
  kitchen.CookBtn->Press();
  EXPECT_EQ(Dishes(), 2);
  EXPECT_EQ(user.CookLevel, 2);
  EXPECT_EQ(user.CookExp, 0);
}

TEST_F(RestaurantTest, RefusalsSpendNothing) {
  user.Ingredients[3] = 0;
  kitchen.CookBtn->Press();
  EXPECT_TRUE(Onlooker::Reads(100100));
  EXPECT_EQ(user.CookTicket, 3);
  user.CookTicket = 0;
  user.Ingredients[3] = 20;
  kitchen.CookBtn->Press();
  kitchen.Party->BoostButton->Press();
  EXPECT_TRUE(Onlooker::Reads(81108));
  EXPECT_THAT(user.Ingredients, Each(20));
  EXPECT_EQ(user.CookBoostTime, "0");
  EXPECT_EQ(Dishes(), 0);
}

TEST_F(RestaurantTest, TheChancesAreThoseOfTheKitchen) {
  constexpr int Draws = 40000;
  for (const int level : {1, 8, 20}) {
    user.CookLevel = level;
    std::map<int, double> drawn;
    for (int cook = 0; cook < Draws; ++cook) drawn[Cooking::GetDish()->Grade] += 100.0 / Draws;
    kitchen.ProbabilityBtn->Press();
    for (int grade = 0; grade < 5; ++grade)
      EXPECT_NEAR(std::stod(kitchen.ProbabilityPopup->Items.at(grade)->Probability->Text()), drawn[grade], 1) << level;
    kitchen.ProbabilityPopup->CloseBtn->Press();
  }
}

TEST_F(RestaurantTest, OnlyOpenDishesAreCookedAndTheLevelEndsWithTheTable) {
  const int last = root->GameData->TableDataDic<CookLevelData>().size();
  for (const auto& [level, expected] : {std::pair{1, std::set{0}}, {9, {0, 1, 2}}, {last, {0, 1, 2, 3, 4}}}) {
    user.CookLevel = level;
    std::set<int> grades;
    for (int cook = 0; cook < 500; ++cook) grades.insert(Cooking::GetDish()->Grade);
    EXPECT_EQ(grades, expected) << level;
  }
  user.CookExp = Cooking::LevelRow()->Exp - 1;
  kitchen.CookBtn->Press();
  EXPECT_EQ(user.CookLevel, last);
}

TEST_F(RestaurantTest, ABoostGivesThreeToFiveAndOutlastsTheLastTicketUntilTheResultIsClosed) {
  user.CookTicket = 1;
  kitchen.Party->BoostButton->Press();
  kitchen.CookBtn->Press();
  EXPECT_THAT(Dishes(), testing::AnyOf(3, 4, 5));
  PressBack();
  Wait(3);
  EXPECT_TRUE(kitchen.ResultDishAnim->IsShown() && kitchen.Party->IsBoostMode());
  PressBack();
  Wait(0.1f);
  EXPECT_TRUE(kitchen.object->IsShown() && !kitchen.ResultDishAnim->IsShown());
  EXPECT_FALSE(kitchen.Party->IsBoostMode());
}

TEST_F(RestaurantTest, TakingApartIsOneStepAndFollowsTheFilter) {
  // Two dishes of grade 0 that give ingredient 2, and one of grade 3.
  user.Dishes[2] = 2;
  user.Dishes[18] = 1;
  CookDecompose& page = OpenDecompose();
  page.DecomposeBtn->Press();
  EXPECT_TRUE(Onlooker::Reads(100101));
  page.Option->SetValue(3);
  page.DecomposeAllBtn->Press();
  page.DecomposeBtn->Press();
  ContentUI::Instance().DeactivateTown();
  Wait(2);
  EXPECT_EQ(user.Dishes[2], 0);
  EXPECT_EQ(user.Dishes[18], 1);
  EXPECT_THAT(user.Ingredients, ElementsAre(20, 20, 22, 20, 20));
}

TEST_F(RestaurantTest, TheFinestDishesAreAskedForAndYieldsGoByGrade) {
  user.Dishes[24] = 1;
  CookDecompose& page = OpenDecompose();
  page.DecomposeAllBtn->Press();
  page.DecomposeBtn->Press();
  EXPECT_TRUE(Onlooker::Reads(100102));
  EXPECT_EQ(Dishes(), 1);
  for (const auto& [grade, expected] : {std::pair{0, std::set{1}}, {1, {1, 2}}, {4, {4, 5}}, {5, {0}}}) {
    std::set<int> yields;
    for (int roll = 0; roll < 40; ++roll) yields.insert(CookDecompose::GetDecomposedIngCount(grade));
    EXPECT_EQ(yields, expected) << grade;
  }
}

class DishChoiceTest : public GameTest {
 protected:
  DishSelectPopup& Open() {
    ContentUI& content = ContentUI::Instance();
    if (!content.DishSelectPopup)
      content.DishSelectPopup = Template::Find("Popup/DishSelectPopup")->Make<DishSelectPopup>(content.object);
    content.object->Show();
    content.ActivateDishSelect();
    return *content.DishSelectPopup;
  }

  Sandbox field;
  const Ref<Player> hero = field.AddHero({10, 6});
  UserData& user = *root->UserData;
};

TEST_F(DishChoiceTest, IsOfferedFromLevelSixtyToWhoHoldsADish) {
  for (const auto [level, dishes, isOffered] : {std::tuple{59, 1, false}, {60, 0, false}, {60, 1, true}}) {
    user.PlayerLevel = level;
    user.Dishes[7] = dishes;
    EXPECT_EQ(field.Stage->ShouldShowDishSelect(), isOffered);
  }
}

TEST_F(DishChoiceTest, RecommendsTheBestForEachStatAndEatsTheChosenOneOnce) {
  // Dishes for attack of grades 0 and 4, and for another stat of grade 2.
  user.Dishes[0] = user.Dishes[24] = user.Dishes[13] = 2;
  DishSelectPopup& popup = Open();
  EXPECT_THAT(popup.RecommendList->Entries(),
              ElementsAre(testing::Field(&GridItem::id, 24), testing::Field(&GridItem::id, 13)));
  popup.Scroll->OnTap(4);
  popup.Scroll->OnTap(4);
  popup.StartBtn->Press();
  EXPECT_FALSE(field.Stage->usedDish || field.Stage->onUseDish);

  Open().Scroll->OnTap(4);
  popup.RecommendList->OnTap(0);
  popup.RecommendList->OnTap(0);
  EXPECT_FALSE(popup.Scroll->IsSelected(4));
  popup.OnBackButtonPressed();
  popup.StartBtn->Press();
  EXPECT_EQ(user.Dishes[24], 1);
  EXPECT_EQ(hero->GetDishBuff(DishRow(24)->StatType), DishRow(24)->Stat);
  EXPECT_FALSE(ContentUI::Instance().object->IsShown());
  Wait(1.7f);
  EXPECT_TRUE(field.Stage->onUseDish);
  Wait(0.2f);
  EXPECT_FALSE(field.Stage->onUseDish);
  EXPECT_TRUE(root->HUD->DishGroup->IsShown());
}

}  // namespace

}  // namespace kestrune
