#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Toggle.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CoworkerData.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/cards/CardSlot.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

// A stage runs behind the windows.
class CardsInBattleTest : public PlayedGameTest {
 protected:
  CardsInBattleTest() { Boot("ready-month"); }

  static bool IsFighting() { return BootedGame::IsIn("Stage") && StageManager::Instance()->Hero; }
  static HeroPopup& OpenHero(int tab) {
    Root::Instance()->HUD->HeroButton->Press();
    ContentUI::Instance().HeroPopup->CategoryBtns.at(tab)->Press();
    return *ContentUI::Instance().HeroPopup;
  }
  static std::vector<Ref<Player>> Followers(int coworkerId) {
    std::vector<Ref<Player>> found = StageManager::Instance()->myTeamList;
    std::erase_if(found, [=](const Ref<Player>& unit) { return unit->CoworkerID != coworkerId; });
    return found;
  }
};

TEST_F(CardsInBattleTest, AnEquippedCardFightsAtOnce) {
  CardTab& coworkers = *OpenHero(HeroPopup::CoworkerTab).CoworkerFrame;
  const std::size_t team = StageManager::Instance()->myTeamList.size();
  coworkers.EquipAllBtn->Press();
  EXPECT_EQ(StageManager::Instance()->myTeamList.size(), team);
  const int id = User().CoworkerList.at(1);
  ASSERT_EQ(Followers(id).size(), 1u);
  coworkers.Slots[1]->UnequipBtn->Press();
  EXPECT_TRUE(Followers(id).empty());
  coworkers.Equip(id);
  ASSERT_EQ(Followers(id).size(), 1u);
  const Player& follower = *Followers(id)[0];
  EXPECT_EQ(follower.FollowerIdx, 2);
  EXPECT_EQ(follower.FollowerBuffCoolDown,
            Root::Instance()->GameData->GetTableDataByID<CoworkerData>(id)->BuffCoolDown + 4);

  CardTab& skills = *OpenHero(HeroPopup::SkillTab).SkillFrame;
  const HeroSkillExecutor& executor = *StageManager::Instance()->Hero->Get<HeroSkillExecutor>();
  const int skill = User().HeroSkillList.at(2);
  skills.Slots[2]->UnequipBtn->Press();
  EXPECT_FALSE(executor.HeroSkillList[2]);
  skills.Equip(skill);
  EXPECT_EQ(executor.HeroSkillList[2], Root::Instance()->HeroSkillLoader->GetSkill(skill));

  // As the only skill, it is the one that the hero casts next.
  for (const Ref<CardSlot>& slot : skills.Slots) slot->UnequipBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil([&] { return executor.SkillCoolDownList[0] <= 0 && executor.WaitCoolDown <= 0; }));
  skills.Equip(skill);
  ASSERT_TRUE(executor.IsUsableSkill(0));
  StageManager::Instance()->Hero->Get<HeroSkillExecutor>()->UseSkill();
  EXPECT_GT(executor.SkillCoolDownList[0], 0);
}

TEST_F(CardsInBattleTest, ACompanionTakesAFreePlaceAndNoneJoinsAModeWithItsOwnDeck) {
  StageManager& stage = *StageManager::Instance();
  CardTab& coworkers = *OpenHero(HeroPopup::CoworkerTab).CoworkerFrame;
  coworkers.EquipAllBtn->Press();
  // When a stage begins, the other companions close up, so that the last place is free.
  const int first = User().CoworkerList.at(0);
  coworkers.Slots[0]->UnequipBtn->Press();
  for (int place = 1; const int id : {User().CoworkerList.at(1), User().CoworkerList.at(2)})
    Followers(id).at(0)->FollowerIdx = place++;
  coworkers.Equip(first);
  EXPECT_EQ(Followers(first).at(0)->FollowerIdx, 3);

  stage.IsTower = true;
  const std::size_t team = stage.myTeamList.size();
  coworkers.Slots[0]->UnequipBtn->Press();
  EXPECT_EQ(stage.myTeamList.size(), team);
  const HeroSkillExecutor& executor = *stage.Hero->Get<HeroSkillExecutor>();
  const auto deck = executor.HeroSkillList;
  OpenHero(HeroPopup::SkillTab).SkillFrame->Slots[0]->UnequipBtn->Press();
  EXPECT_EQ(executor.HeroSkillList, deck);
}

TEST_F(CardsInBattleTest, AFollowerEquippedWhileItWaitsToReturnJoinsOnce) {
  CardTab& coworkers = *OpenHero(HeroPopup::CoworkerTab).CoworkerFrame;
  coworkers.EquipAllBtn->Press();
  const int id = User().CoworkerList.at(0);
  const Ref<Player> fallen = Followers(id).at(0);
  StageManager::Instance()->SpawnSuicidedFollower(fallen, fallen->FollowerIdx, id);
  fallen->object->Hide();
  coworkers.EquipAllBtn->Press();
  const double later = Time::Now() + 2.5;
  ASSERT_TRUE(BootedGame::RunUntil([=] { return Time::Now() > later; }));
  EXPECT_EQ(Followers(id).size(), 1u);
}

TEST_F(CardsInBattleTest, AStageLoadInTheMiddleOfARevealHarmsNothing) {
  const ContentUI& ui = ContentUI::Instance();
  User().RelicTicket = 60;
  User().DragonRelicDic.clear();
  std::ranges::fill(User().DragonRelicList, -1);
  Root::Instance()->HUD->SummonButton->Press();
  ui.SummonPopup->CategoryBtn[2]->Press();
  ui.SummonPopup->SummonButtons[2]->Press();

  const Ref<StageManager> former = StageManager::Instance();
  Root::Instance()->LoadStage(false, false);
  ASSERT_TRUE(BootedGame::RunUntil([&] { return !former && IsFighting(); }));
  GachaPopup& window = *ui.GachaPopup;
  ASSERT_TRUE(window.object->IsShownInTree());
  ASSERT_TRUE(BootedGame::RunUntil([&] {
    window.GachaNewItem->OnBackButtonPressed();
    return window.ItemList().at(29)->Fx->object->IsShownInTree();
  }));
  window.SummonButtons[2]->Press();
  EXPECT_EQ(window.ItemContainer->Children().size(), 30u);
  EXPECT_EQ(User().RelicTicket, 0);
}

}  // namespace

}  // namespace kestrune
