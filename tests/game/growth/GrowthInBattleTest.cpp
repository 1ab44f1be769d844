#include <algorithm>
#include <set>

#include "engine/ui/Button.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Transformation.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/classes/ClassUpItem.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/growth/training/TrainingRow.h"
#include "game/state/SaveManager.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

// What is chosen in the windows reaches the units of a running stage.
class GrowthInBattleTest : public PlayedGameTest {
 protected:
  void SetUp() override {
    ASSERT_NO_FATAL_FAILURE(Boot("ready-month"));
    EXPECT_EQ(Dragons().size(), 1u);
    Windows().object->Show();
  }
  static std::vector<Ref<Player>> Dragons() {
    std::vector<Ref<Player>> dragons = StageManager::Instance()->myTeamList;
    std::erase_if(dragons, [](const Ref<Player>& unit) { return !unit->IsDragon; });
    return dragons;
  }
};

TEST_F(GrowthInBattleTest, TheHeroTakesOnTrainingClassCostumeAndSword) {
  Root& root = *Root::Instance();
  ContentUI& windows = ContentUI::Instance();
  Player& hero = *StageManager::Instance()->Hero;
  const Dresser& look = hero.DissolveController->Costumes();
  root.AddTrainingCoin(100000);
  SaveManager::SetValue(root.UserData->HeroClass, HeroClass::Adventurer, UserData::DataType::Property);
  windows.ActivateHero();
  HeroPopup& window = *windows.HeroPopup;
  const double attack = hero.MaxAtkPower;
  window.CharacterFrame->HeroTraining->Items[0]->LevelUpBtn->Press();
  EXPECT_GT(hero.MaxAtkPower, attack);

  window.CategoryBtns[HeroPopup::PromotionTab]->Press();
  window.PromotionInfo->ClassUpBtn->Press();
  ClassUpPopup& classUp = *windows.ClassUpPopup;
  for (const auto& button : {classUp.ClassUpItems[1]->Button, classUp.ClassChangeBtn, classUp.ClassChangeNoticeBtn})
    button->Press();
  EXPECT_EQ(look.SpriteIn("body"), "armor_wizard");
  EXPECT_DOUBLE_EQ(hero.MaxAtkPower, root.GetHeroAtk());
  ASSERT_TRUE(hero.HeroNormalSkill);
  EXPECT_EQ(hero.HeroNormalSkill.Get(), root.HeroSkillLoader->GetClassSkill(int(HeroClass::Wizard)).Get());

  window.CategoryBtns[HeroPopup::CostumeTab]->Press();
  window.CustomizeFrame->TryOn(502100);
  windows.CloseAllContent();
  EXPECT_EQ(look.SpriteIn("body"), "armor_tunic_red");

  windows.object->Show();
  windows.ActivateDragon(DragonPopup::SwordTab);
  ASSERT_NE(root.UserData->DragonSword, 0);
  windows.DragonPopup->DragonSwordInfo->SelectSword(0);
  EXPECT_EQ(look.SpriteIn("sword"), "sword_dragon_0");
  ASSERT_TRUE(hero.DragonSwordSkill);
  EXPECT_EQ(hero.DragonSwordSkill.Get(), root.DragonSwordData->GetData(0)->DragonSwordSkill.Get());
  windows.DragonPopup->DragonSwordInfo->SelectSword(0);
  EXPECT_EQ(look.SpriteIn("sword"), "sword_wizard");
  EXPECT_FALSE(hero.DragonSwordSkill);
}

TEST_F(GrowthInBattleTest, TheHeroTakesOnPiecesSlotLevelsAndJewels) {
  Root& root = *Root::Instance();
  const Player& hero = *StageManager::Instance()->Hero;
  auto expectStronger = [&, attack = hero.MaxAtkPower](const char* after) mutable {
    EXPECT_GT(hero.MaxAtkPower, attack) << after;
    EXPECT_DOUBLE_EQ(attack = hero.MaxAtkPower, root.GetHeroAtk()) << after;
  };
  root.AddEquipment(GearedPlayer::FinePiece()->ID);
  SaveManager::SetValue(root.UserData->InvenEquipmentDic.back()->ATKStat, 1e6, UserData::DataType::Equipment);
  EquipmentFrame& tab = GearedPlayer::OpenEquipment();
  tab.EquipBtn->Press();
  expectStronger("a piece");

  // So many failures make the next attempt certain.
  SaveManager::SetValue(SlotGrowth(0).Data().FailCnt, 10000, UserData::DataType::Property);
  root.AddEquipmentDia(SlotGrowth(0).Price());
  tab.EquipmentSlots[0]->Button->Press();
  tab.SlotInfoPopup->LevelUpBtn->Press();
  // The level counts even when its animation is cut short.
  tab.SlotInfoPopup->Dismiss();
  expectStronger("a slot level");

  for (int socket = 0; socket < SocketCount; ++socket) SlotGrowth(0).TakeJewel(socket);
  tab.EquipBtn->Press();
  const double bare = hero.MaxAtkPower;
  const auto jewels = root.GameData->TableDataDic<JewelData>();
  root.AddJewel(std::ranges::find(jewels, StatType::ATK, &JewelData::StatType)->ID);
  tab.EquipmentSlots[0]->Button->Press();
  tab.SlotInfoPopup->SocketInventoryBtn->Press();
  tab.SlotInfoPopup->SocketInventory->EquipAllBtn->Press();
  EXPECT_GT(hero.MaxAtkPower, bare);
}

TEST_F(GrowthInBattleTest, AnotherDragonTakesOverUnlessASkillRuns) {
  const UserData& user = *Root::Instance()->UserData;
  const int first = user.CurrDragonIdx;
  ASSERT_NE(first, 0);
  ContentUI::Instance().ActivateDragon(DragonPopup::DragonTab);
  DragonInfo& panel = *ContentUI::Instance().DragonPopup->DragonInfo;
  Dragons()[0]->ActionState = ActionState::Skill;
  panel.SelectDragon(0);
  EXPECT_EQ(user.CurrDragonIdx, first);

  Dragons()[0]->ActionState = ActionState::Idle;
  Dragons()[0]->HP = Dragons()[0]->EntireHP / 2;
  panel.SelectDragon(0);
  RunningGame::Run(0.5f);
  ASSERT_EQ(Dragons().size(), 1u);
  const Player& dragon = *Dragons()[0];
  EXPECT_EQ(dragon.CData->ID, 3001);
  EXPECT_NEAR(dragon.HP / dragon.EntireHP, 0.5, 0.01);
  const DragonStats shown = DragonStats::InBattle();
  EXPECT_NEAR(dragon.MaxAtkPower, shown.ATK, 0.01);
  EXPECT_FLOAT_EQ(dragon.Accuracy, shown.Accuracy);
  EXPECT_FLOAT_EQ(dragon.Avoidance, shown.Avoidance);
}

TEST_F(GrowthInBattleTest, AChangeOfDragonLeavesTheHerosFormAndTheOrderOfTheTeam) {
  StageManager& stage = *StageManager::Instance();
  const auto followerSlots = [&stage] {
    std::multiset<int> slots;
    for (const Ref<Player>& unit : stage.myTeamList)
      if (!unit->IsHero) slots.insert(unit->FollowerIdx);
    return slots;
  };
  const std::multiset<int> before = followerSlots();
  Transformation& form = *stage.Hero->Get<Transformation>();
  ASSERT_TRUE(form.TransformPlayer());
  ASSERT_TRUE(BootedGame::RunUntil([&] { return stage.Hero->IsTransform; }));
  ContentUI::Instance().ActivateDragon(DragonPopup::DragonTab);
  for (const int dragon : {0, 1}) {
    Dragons()[0]->ActionState = ActionState::Idle;
    ContentUI::Instance().DragonPopup->DragonInfo->SelectDragon(dragon);
  }
  EXPECT_TRUE(stage.Hero->IsTransform);
  EXPECT_EQ(followerSlots(), before);
  ASSERT_EQ(Dragons().size(), 1u);
  EXPECT_EQ(Dragons()[0]->CData->ID, 3002);
  EXPECT_EQ(form.transformationData->DragonIdx, 1);
  EXPECT_TRUE(BootedGame::RunUntil([&] { return !stage.Hero->IsTransform; }));
}

}  // namespace

}  // namespace kestrune
