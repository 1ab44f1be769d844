/*
 * Cuts each skill short at several moments and checks that the world returns to its normal state.
 * Try stages a cast, sends the caster back to the pool, kills it or leaves it alone, and then asks
 * Leftovers until nothing is reported or time runs out. A second test destroys the scene in the
 * middle of a cast and looks at the controls and the error log. Both run once for each skill
 * folder and take their skills from it.
 */
#include <gmock/gmock.h>

#include "game/app/CamController.h"
#include "game/app/pools/PoolManager.h"
#include "game/app/pools/PooledObject.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "tests/game/skills/hero/HeroSkillTest.h"

namespace kestrune {
namespace {

class HeroSkillCutTest : public HeroSkillTest, public testing::WithParamInterface<const char*> {
 protected:
  enum class Cut { Pooled, Killed, Never };

  // In long frames: only what is left in the end matters here.
  void Hurry(float seconds) {
    // Time passes in whole steps, so 0.25 s becomes three steps, or 0.3 s.
    for (; seconds > 0; seconds -= 0.1f) world.Step(0.1f);
  }

  // Returns a description of each thing that is not back to normal; an empty list is the goal. The
  // texts end up in the failure message.
  std::vector<std::string> Leftovers(const HeroSkillTrial& trial, const std::vector<Ref<Player>>& enemies) {
    std::vector<std::string> left;
    const auto note = [&](bool isLeft, std::string what) {
      if (isLeft) left.push_back(std::move(what));
    };
    world.ForEach<PooledObject>([&](PooledObject& pooled) {
      const Ref<Player> unit = pooled.Get<Player>();
      // The units of the trial may be pooled objects themselves and are allowed to stay. Whatever
      // else is still found must have been left by the cast.
      const bool belongs = unit && (unit == trial.Hero || unit == trial.Caster || std::ranges::count(enemies, unit));
      note(!belongs, pooled.object->Name);
    });
    for (const Ref<Player>& enemy : enemies) {
      // The dead need neither AI nor their old shape back.
      if (enemy->IsDead()) continue;
      note(!enemy->IsAIActive(), "an enemy without AI");
      note(enemy->Invincible || enemy->IgnoreKnockback, "an enemy's flag");
      note(enemy->object->LocalTurn() != 0 || std::abs(enemy->object->LocalScale().y - enemy->CharacterSize) > 0.01f,
           "an enemy's shape");
    }
    const Player& caster = *trial.Caster;
    note(caster.Invincible || caster.IsShield() || caster.CharacterSize != 1 || caster.DEF > 50, "the caster's state");
    note(!caster.NormalAnim->object->IsShown() || caster.NormalAnim->Emission.a > 0, "the caster's figure");
    const VirtualCamera& camera = *root->CamController->Get<VirtualCamera>();
    note(std::abs(camera.Size - root->CamController->GetOriginOrthoSize()) > 0.01f, "the zoom");
    note(camera.DeadZone == Vec2() || camera.Follow != trial.Hero->object, "the camera");
    note(root->JoyStick->Locked || !root->HUD->StageUI->object->IsShown(), "the controls");
    return left;
  }

  void Try(const std::string& skill, Cut cut, float moment) {
    HeroSkillTrial trial(field, skill);
    // Leftovers compares the camera and the stage UI with these settings, so they must be in place
    // before the cast. The dead zone must not be zero, since zero counts as a leftover.
    root->CamController->SetDefaultOrthoSize();
    root->CamController->SetDeadZone(0.15f, 0.15f);
    root->HUD->StageUI->object->Show();
    const std::vector enemies{trial.AddEnemy({2, 0}), trial.AddEnemy({-2, 1}), trial.AddEnemy({5, -2})};
    // Such a delay keeps the enemies from attacking during the run, so their own moves cannot be
    // taken for leftovers.
    for (const Ref<Player>& enemy : enemies) enemy->AttackDelay = 1000;
    trial.Cast();
    Hurry(moment);
    if (cut == Cut::Pooled) PoolManager::Instance()->Restore(trial.Caster->object);
    if (cut == Cut::Killed) trial.Caster->HP = 0;
    // Some things show only later in a cast.
    Hurry(cut == Cut::Pooled ? 0.5f : 3);
    // Gives slow effects up to 20 * 0.5 = 10 s more, but stops as soon as nothing is left.
    for (int i = 0; i < 20 && !Leftovers(trial, enemies).empty(); ++i) Hurry(0.5f);
    EXPECT_THAT(Leftovers(trial, enemies), testing::IsEmpty()) << skill << ", cut " << int(cut) << " at " << moment;
  }
};

TEST_P(HeroSkillCutTest, ASkillLeavesNothingBehindWheneverItIsCut) {
  const std::vector<std::string> skills = HeroSkillTrial::SkillsIn(GetParam());
  ASSERT_FALSE(skills.empty());
  for (const std::string& skill : skills) {
    for (const float moment : {0.1f, 0.5f, 0.9f, 1.9f}) Try(skill, Cut::Pooled, moment);
    for (const float moment : {0.3f, 0.8f}) Try(skill, Cut::Killed, moment);
    Try(skill, Cut::Never, 0);
  }
}

TEST_P(HeroSkillCutTest, TheEndOfTheSceneGivesBackTheControls) {
  root->HUD->StageUI->object->Show();
  for (const std::string& skill : HeroSkillTrial::SkillsIn(GetParam())) {
    {
      HeroSkillTrial trial(field, skill);
      trial.AddEnemy({2, 0});
      trial.Cast();
      Hurry(0.6f);
      // Takes the whole stage away while the cast is still running, so its usual end may never
      // come.
      field.Stage->object->Parent()->Destroy();
      Hurry(2);
    }
    // Checked outside the block, after the trial itself is gone too.
    EXPECT_TRUE(!root->JoyStick->Locked && root->HUD->StageUI->object->IsShown()) << skill;
    EXPECT_EQ(Log::ErrorCount(), errors) << skill;
    // The old field was destroyed with its scene, so the next skill needs a new one.
    field = Sandbox();
  }
}

INSTANTIATE_TEST_SUITE_P(HeroSkill, HeroSkillCutTest,
                         testing::Values("Card", "Class", "Sword", "Dragon", "Form", "Summon"),
                         [](const auto& test) { return std::string(test.param); });

}  // namespace
}  // namespace kestrune
