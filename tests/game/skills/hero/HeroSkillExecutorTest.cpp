#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/units/UsingSkillObject.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/hud/HUD.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/DragonSwordEffect.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "harness/HeroSkillTrial.h"
#include "tests/game/skills/hero/HeroSkillTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

class HeroSkillExecutorTest : public HeroSkillTest {
 protected:
  HeroSkillExecutorTest() {
    for (const int slot : {0, 2}) executor.SetSkill(axe, slot);
    hero->ActionState = ActionState::Attack;
    root->HUD->IsAutoSkill = false;
  }
  std::vector<int> Cooling() const {
    std::vector<int> slots;
    for (int slot = 0; slot < HeroSkillExecutor::SlotCount; ++slot)
      if (executor.SkillCoolDownList[slot] > 0) slots.push_back(slot);
    return slots;
  }

  const Ref<Player> hero = StillHero();
  HeroSkillExecutor& executor = *hero->Get<HeroSkillExecutor>();
  const Ref<Skill> axe = root->HeroSkillLoader->GetSkill(0);
};

TEST_F(HeroSkillExecutorTest, EveryCardIsTheSkillOfItsRow) {
  const auto rows = root->GameData->TableDataDic<HeroSkillData>();
  for (const HeroSkillData& row : rows) {
    const Ref<Skill> skill = root->HeroSkillLoader->GetSkill(row.ID);
    const auto* card = dynamic_cast<const CardSkill*>(skill.Get());
    ASSERT_TRUE(card) << row.ID;
    EXPECT_EQ(card->Row(), &row);
    EXPECT_TRUE(Sprite::Find(row.SkillIcon)) << row.SkillIcon;
  }
  EXPECT_EQ(HeroSkillTrial::SkillsIn("Card").size(), rows.size()) << "an asset that no row names";
  EXPECT_FALSE(root->HeroSkillLoader->GetSkill(rows.size()));
  EXPECT_FALSE(root->HeroSkillLoader->GetSkill(-1));
}

TEST_F(HeroSkillExecutorTest, LevelAndSkillDamageCountOnlyForOwnedCards) {
  const auto& card = dynamic_cast<const CardSkill&>(*axe);
  hero->SkillDmg = 50;
  root->UserData->HeroSkillDic.clear();
  EXPECT_FLOAT_EQ(card.GetDamageRate(*hero), card.Row()->DamagePercent);
  root->UserData->HeroSkillDic[0].LV = 3;
  EXPECT_FLOAT_EQ(card.GetDamageRate(*hero), card.Row()->DamagePercent + 3 * card.Row()->DamagePercentMod + 0.5f);
}

TEST_F(HeroSkillExecutorTest, CastsInTurnWhileTheHeroAttacksAndTheSwitchIsOn) {
  Wait(0.2f);
  EXPECT_THAT(Cooling(), ElementsAre());
  root->HUD->IsAutoSkill = true;
  Wait(0.9f);
  EXPECT_THAT(Cooling(), ElementsAre(0));
  executor.SkillCoolDownList[0] = 0;
  hero->ActionState = ActionState::Move;
  Wait(0.3f);
  EXPECT_THAT(Cooling(), ElementsAre());
  hero->ActionState = ActionState::Attack;
  Wait(0.1f);
  EXPECT_THAT(Cooling(), ElementsAre(2));
}

TEST_F(HeroSkillExecutorTest, OtherHeroesAlwaysCastAndTheArenaShowsTheirCard) {
  hero->IsLocalPlayer = false;
  field.Stage->IsPVP = true;
  Wait(0.1f);
  EXPECT_THAT(Cooling(), ElementsAre(0));
  EXPECT_EQ(Shown<UsingSkillObject>(), 1);
}

TEST_F(HeroSkillExecutorTest, OnlyAutomaticCastsHaveTheCooldownBuff) {
  hero->SkillCoolDownBuff = -20;
  executor.UseSkill(2);
  EXPECT_FLOAT_EQ(executor.SkillCoolDownList[2], axe->GetCoolDown());
  executor.WaitCoolDown = 0;
  executor.UseSkill();
  EXPECT_FLOAT_EQ(executor.SkillCoolDownList[0], axe->GetCoolDown() * 0.8f);
}

TEST_F(HeroSkillExecutorTest, RefusesPressesThatCannotBeCast) {
  for (const int slot : {1, -1, 5}) executor.UseSkill(slot);
  EXPECT_EQ(executor.WaitCoolDown, 0);
  executor.UseSkill(2);
  executor.UseSkill(0);
  EXPECT_THAT(Cooling(), ElementsAre(2));
  Wait(1.1f);
  hero->HP = 0;
  executor.UseSkill(0);
  EXPECT_THAT(Cooling(), ElementsAre(2));
}

TEST_F(HeroSkillExecutorTest, TheSwordOverlayShowsOnlyWhileTheHeroIdles) {
  DragonSwordEffect& sword = *hero->Get<DragonSwordEffect>();
  const auto isShownWith = [&](std::string_view animation) {
    hero->NormalAnim->Set(animation, true);
    Wait(0.1f);
    return sword.SwordAnim->object->IsShown();
  };
  EXPECT_FALSE(isShownWith("idle"));
  sword.SetAnimation(SkeletonData::Find("dragon_sword_2"));
  EXPECT_TRUE(isShownWith("idle"));
  EXPECT_FALSE(isShownWith("rush"));
  EXPECT_TRUE(isShownWith("idle"));
  sword.SetAnimation({});
  EXPECT_FALSE(isShownWith("idle"));
}

}  // namespace
}  // namespace kestrune
