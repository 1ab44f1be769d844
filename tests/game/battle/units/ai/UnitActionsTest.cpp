/*
 * Lets units fight under their own behaviour trees and checks what comes of it: hits, sounds,
 * effects, targets, skills and cooldowns. A test places units with their AI at rest, starts it for
 * those that are to act, then steps the game by waiting for a time or a condition. Damage is read
 * as health lost, and a plain blow costs 100. Skills are replaced by noted ones, which write their
 * sign into a shared string, so that the order of casts can be compared as text.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/draw/AutoEnd.h"
#include "engine/navigation/NavAgent.h"
#include "engine/ui/Button.h"
#include "game/app/SFXManager.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/units/Projectile.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/BehaviourTree.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/hero/Skill.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

// Notes its casts and holds its caster until the test lets it go.
class NotedSkill : public Skill {
  CONTENT(NotedSkill);

 public:
  // Shared by all instances, in the order of casting. The fixture empties it for each test, which
  // would otherwise see the casts of the one before.
  static inline std::string casts;
  FIELD(std::string, Sign);
  void Execute(Player&) const override { casts += Sign; }
};
REGISTER(NotedSkill);

class UnitActionsTest : public BattleTest {
 protected:
  UnitActionsTest() { NotedSkill::casts.clear(); }

  // Hands the unit back, so that a spawn can be wrapped in the call.
  static Ref<Player> Acting(Ref<Player> unit) {
    unit->StartAI();
    return unit;
  }
  // The sign is also part of the asset's name: 'b' is stored and loaded as "Notedb", a name that
  // other content can then refer to.
  static Ref<Skill> Noted(char sign) {
    const std::string path = fmt::format("Noted{}", sign);
    ContentFiles::Put("assets/" + path + ".json", fmt::format(R"({{"NotedSkill": "{}"}})", sign));
    return DataAsset::Load<Skill>(path);
  }
  static void GiveTree(Player& unit, std::string_view path) {
    unit.BT->tree = DataAsset::Load<BehaviourTree>(path);
    // The runner ticks its own copy of the tree, so a new asset takes effect only once that copy
    // is made again.
    unit.BT->Restart();
  }
  // The unit's row with another way of attacking.
  void SetAttackType(Player& unit, int type) {
    // Changes a copy, because the row in the table is shared by the units of that character.
    row = *unit.CData;
    row.AttackType = type;
    unit.CData = &row;
  }

  // The unit points here after SetAttackType, so the row has to outlive that call. A second call
  // overwrites it for the earlier unit too.
  CharacterData row;
  const Ref<Player> hero = StillHero({12, 6});
};

TEST_F(UnitActionsTest, EachEventKeyOfTheSwingIsOneHitAndWithoutOneThereIsNone) {
  // Borrows the slime's figure and takes the event keys out of its attack animation, so that the
  // swing plays without a hit.
  ContentFiles::Put("skeletons/harmless.json", R"({"use": "green_slime", "animations": {"pounce": {"events": ""}}})");
  struct Case {
    const char* figure;
    std::vector<float> hits;
  };
  for (const Case& kind : {Case{"green_slime", {0.38f}}, {"goblin_scout", {0.22f, 0.49f}}, {"harmless", {}}}) {
    const Ref<Player> enemy = Acting(StillEnemy({13.9f, 6}));
    enemy->UpdateSkeletonDataAsset(SkeletonData::Find(kind.figure));
    ASSERT_TRUE(WaitUntil([&] { return enemy->ActionState == ActionState::Attack; }));
    const double start = Time::Now();
    std::vector<float> hits;
    // Notes a time whenever the loss passes what the hits so far explain. With none noted any loss
    // counts; after the first, a loss of 100 is not enough and 200 is the second hit. The hero
    // starts each round with full health.
    for (hero->HP = hero->EntireHP; enemy->ActionState == ActionState::Attack; Wait(Frame))
      if (Lost(hero) > 100.0 * double(hits.size())) hits.push_back(float(Time::Now() - start));
    // The loss is sampled once a frame, so a hit may be noted up to about a frame away from its
    // key.
    EXPECT_THAT(hits, testing::Pointwise(testing::FloatNear(Frame * 1.1f), kind.hits)) << kind.figure;
    EXPECT_FALSE(enemy->AttackEffect);
    enemy->object->Destroy();
  }
}

TEST_F(UnitActionsTest, ABlowLandsWithFlashPushNumberAndEffectInOneFrameOnFiveAtMost) {
  std::vector<Ref<Player>> enemies;
  // All six stand 1.28 from the hero, one radian apart, so distance favours none of them and the
  // limit of five alone spares the last.
  for (int i = 0; i < 6; ++i)
    enemies.push_back(StillEnemy(Vec2{12, 6} + Vec2{std::cos(float(i)), std::sin(float(i))} * 1.28f));
  Acting(hero);
  // Nothing below waits again, so flash, push, number and effect must all be there in the frame of
  // the damage.
  ASSERT_TRUE(WaitUntil([&] { return Lost(enemies[0]) > 0; }));
  for (int i = 0; i < 6; ++i) {
    const Player& enemy = *enemies[i];
    EXPECT_EQ(Lost(enemies[i]), i < 5 ? 100 : 0);
    EXPECT_EQ(enemy.NormalAnim->Overlay == enemy.takeDamageColor, i < 5);
    EXPECT_EQ(enemy.IsKnockback(), i < 5);
    EXPECT_EQ(bool(enemy.object->GetInChildren<AutoEnd>()), i < 5);
  }
  EXPECT_EQ(Texts().size(), 5u);
}

TEST_F(UnitActionsTest, ABlowIsCriticalByTheAttackersLuck) {
  const Ref<Player> enemy = StillEnemy({13.3f, 6});
  // Written straight into the field, past the cap of 95 that the stat calculation applies, so that
  // luck cannot spoil the test.
  hero->CRI = 100;
  Acting(hero);
  ASSERT_TRUE(WaitUntil([&] { return Lost(enemy) > 0; }));
  EXPECT_GT(Lost(enemy), 100);
}

TEST_F(UnitActionsTest, StepsBlowsAndDeathsAreHeardWhenTheyAreSeen) {
  const auto isHeard = [&](std::string_view sound) { return root->SFXManager->CountedPlays(sound) > 0; };
  const Ref<Player> enemy = StillEnemy({23, 6});
  Acting(hero);
  Wait(Frame * 2);
  EXPECT_TRUE(isHeard("Walk"));
  ASSERT_TRUE(WaitUntil([&] { return isHeard("FirstSwing"); }));
  // Read in the frame in which the sound is first heard: the damage and its number must have come
  // with it.
  EXPECT_EQ(std::pair(Lost(enemy), Texts().size()), std::pair(100.0, std::size_t(1)));
  EXPECT_FALSE(isHeard(enemy->RData->DeadSFX));
  enemy->KillSelf();
  EXPECT_TRUE(isHeard(enemy->RData->DeadSFX));
  ASSERT_TRUE(WaitUntil([&] { return isHeard("BoneSound"); }));
  EXPECT_FALSE(enemy->object->IsShown());
}

TEST_F(UnitActionsTest, AUnitThatVanishedInItsSwingLeavesItsEffectToTheNextUser) {
  // One on each side of the hero, both 1.9 away, so that either can strike from where it stands.
  const Ref<Player> other = StillEnemy({10.1f, 6}), vanished = Acting(StillEnemy({13.9f, 6}));
  ASSERT_TRUE(WaitUntil([&] { return bool(vanished->AttackEffect); }));
  const Ref<Object> effect = vanished->AttackEffect;
  // Returned to the pool in mid-swing, while it still has its effect.
  PoolManager::Instance()->Restore(vanished->object);
  Acting(other);
  ASSERT_TRUE(WaitUntil([&] { return other->AttackEffect == effect; }));
  // The vanished unit comes back from the pool while the other one uses the effect, and its new
  // life must not take that effect away.
  ASSERT_EQ(StillEnemy(), vanished);
  EXPECT_TRUE(effect->IsShownInTree());
}

TEST_F(UnitActionsTest, NoStepFailsForWantOfARowASkillALeaderOrAMap) {
  const Ref<Player> enemy = Acting(StillEnemy({13.9f, 6}));
  enemy->RData = nullptr;
  EXPECT_TRUE(WaitUntil([&] { return Lost(hero) > 0; }));

  const Ref<Player> follower = field.AddFollower(1, 1);
  // No coworker has this id, and the cooldown of zero makes the buff due at once, so the follower
  // meets the missing row and must strike all the same.
  follower->SetCoworkerId(-1);
  follower->FollowerBuffCoolDown = 0;
  EXPECT_TRUE(WaitUntil([&] { return Lost(enemy) > 0; }));

  field.Stage->IsTower = true;
  const Ref<Player> dragon = field.AddDragon(0);
  dragon->TransformSkill.clear();
  // Three is the count at which a dragon in the tower would cast. Having no skill, it must attack
  // instead and begin counting again, which leaves 1.
  dragon->DragonAttackStack = 3;
  EXPECT_TRUE(WaitUntil([&] { return dragon->DragonAttackStack == 1; }));

  const Ref<Player> ally = field.AddAlly(10001, {4, 6});
  // With neither a leader to follow nor a map, the ally is to stay where it was put.
  hero->object->Destroy();
  field.Stage->SelectedMap = nullptr;
  Wait(1);
  EXPECT_EQ(PlaceOf(ally), Vec2(4, 6));
}

TEST_F(UnitActionsTest, WhoStepsAsideEscapesABlowButIsShotAt) {
  const Ref<Player> slime = Acting(StillEnemy({13.9f, 6}));
  Acting(StillEnemy({19, 6}, 10));
  ASSERT_TRUE(WaitUntil([&] { return slime->ActionState == ActionState::Attack; }));
  // Moved after the swing has begun but before its hit, so the blow has to look for its victim
  // when it lands and not when it starts.
  hero->WarpPos({2, 1});
  Wait(0.6f);
  EXPECT_EQ(Lost(hero), 0);
  EXPECT_EQ(Shown<Projectile>(), 1);
}

TEST_F(UnitActionsTest, AStunBreaksOffTheSwingAndTheFightGoesOnAfterIt) {
  const Ref<Player> enemy = Acting(StillEnemy({13.9f, 6}));
  Wait(0.2f);
  enemy->AddStun(3, 100);
  // Ends just before the stun of three seconds does. The next wait leaves about 0.6 seconds after
  // it, enough for one new blow but not for two.
  Wait(2.9f);
  EXPECT_EQ(Lost(hero), 0);
  EXPECT_FALSE(enemy->AttackEffect);
  Wait(0.7f);
  EXPECT_EQ(Lost(hero), 100);
}

TEST_F(UnitActionsTest, CrosswiseShotsGoToAllFourSidesOrWestAlone) {
  for (const auto& [character, shots] : {std::pair(10, 4), {33, 1}}) {
    const Ref<Player> enemy = Acting(StillEnemy({16, 9}, character));
    SetAttackType(*enemy, 4);
    ASSERT_TRUE(WaitUntil([&] { return Shown<Projectile>() > 0; }));
    // Keeps the enemy from firing again while the shots of the first volley fly clear of it.
    enemy->StopAI();
    Wait(0.2f);
    std::vector<Vec2> ways;
    world.ForEach<Projectile>([&](Projectile& shot) {
      // Rounding the direction turns a shot that is slightly off its axis into a clean (-1, 0) or
      // (0, 1).
      const Vec2 way = (Vec2(shot.object->WorldPosition()) - PlaceOf(enemy)).Normalized();
      ways.push_back({std::round(way.x), std::round(way.y)});
    });
    // In the order of firing, west first, so that cutting the list down to one leaves west.
    std::vector<Vec2> wanted{{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    wanted.resize(shots);
    EXPECT_EQ(ways, wanted);
    // Lets the shots disappear, because the next round waits for any projectile that is shown.
    Wait(2);
    enemy->object->Destroy();
  }
}

TEST_F(UnitActionsTest, ABombWakesRunsAndBlowsUpOnAllAroundWithoutCountingAsAKill) {
  const Ref<Player> ally = Still(field.AddAlly(10001, {9.5f, 6})), bystander = StillEnemy({14, 9});
  const Ref<Player> bomb = Acting(StillEnemy({45, 6}, 13));
  // Blowing up must not raise the event of a death, or it would count as a kill.
  bomb->OnDie.AddForever([] { ADD_FAILURE(); });
  Wait(0.1f);
  EXPECT_EQ(bomb->NormalAnim->Current(), "off");
  // Near enough to wake it. Half a second later it is switched on but has not moved yet, so waking
  // comes before running.
  bomb->WarpPos({18, 6});
  Wait(0.5f);
  EXPECT_EQ(bomb->NormalAnim->Current(), "on");
  EXPECT_EQ(PlaceOf(bomb).x, 18);
  ASSERT_TRUE(WaitUntil([&] { return !bomb->object->IsShown(); }));
  // The blast hurts the hero's side alone, while the other enemy is merely pushed.
  EXPECT_EQ(std::tuple(Lost(hero), Lost(ally), Lost(bystander)), std::tuple(200, 100, 0));
  EXPECT_TRUE(bystander->IsKnockback());
  EXPECT_THAT(field.Section->EnemyList, testing::ElementsAre(bystander));
  EXPECT_TRUE(field.Stage->object->Find("Blast")->IsShownInTree());
}

TEST_F(UnitActionsTest, TargetsAreChosenByNearnessButForDragonsInTheArenaAndFollowersAstray) {
  const Ref<Player> near = StillEnemy({15, 6}), dragon = StillEnemy({22, 6}, 3001);
  // Only two away from the hero and so nearer than the other two, yet it must never be chosen.
  StillEnemy({12, 8}, 50008);
  const Ref<Player> follower = Still(field.AddFollower(1, 1));
  const auto chosen = [&](const Ref<Player>& unit) { return ai::FindTargetInRange(*unit, field.Section->EnemyList); };
  EXPECT_EQ(chosen(hero), near);
  hero->Target = dragon;
  EXPECT_EQ(chosen(follower), near);
  // Now 6.5 away from its leader, the follower takes over the leader's target, although the other
  // enemy is still nearer to it.
  follower->WarpPos({12, -0.5f});
  EXPECT_EQ(chosen(follower), dragon);
  near->Invincible = true;
  EXPECT_EQ(chosen(hero), dragon);
  // The search for the nearest does not skip the invincible, unlike the search in range.
  EXPECT_EQ(ai::FindNearestTarget(*hero), near);
  near->Invincible = false;
  field.Stage->IsPVP = true;
  EXPECT_EQ(chosen(hero), dragon);

  field.Stage->IsPVP = false;
  near->PlayerSection = nullptr;
  Acting(near);
  Wait(0.1f);
  EXPECT_FALSE(near->Target) << "its section's turn has not come";
}

TEST_F(UnitActionsTest, ADungeonBossLeapsAwayFromTheWallInsteadOfStriking) {
  field.Stage->IsDungeon = true;
  hero->WarpPos({12, 8.5f});
  const Ref<Player> boss = Acting(StillEnemy({12, 10.1f}, 2002));
  Wait(Frame * 2);
  // The leap covers five: from 10.1 down to 5.1, past the hero at 8.5. It is complete after two
  // frames.
  EXPECT_NEAR(PlaceOf(boss).y, 5.1f, 0.2f);
}

TEST_F(UnitActionsTest, AFollowerBuffsInsteadOfStrikingWhenItsTimeHasCome) {
  StillEnemy({16, 6});
  const Ref<Player> follower = field.AddFollower(1, 1);
  const CoworkerData& coworker = *root->GameData->GetTableDataByID<CoworkerData>(1);
  follower->FollowerBuffCoolDown = 0;
  Wait(0.1f);
  EXPECT_EQ(hero->GetTimeBuff(coworker.BuffType), coworker.BuffValue);
  // The cooldown is refilled from the row and has already run for up to 0.1 seconds, which the
  // tolerance allows for.
  EXPECT_NEAR(follower->FollowerBuffCoolDown, coworker.BuffCoolDown, 0.2f);
  EXPECT_EQ(follower->ActionState, ActionState::Attack);
}

TEST_F(UnitActionsTest, AHealerHealsFiveTimesItsRollWhileItsLeaderFights) {
  const Ref<Player> healer = field.AddFollower(2, 8);
  GiveTree(*healer, "Tree/Healer");
  // Equal ends make the roll certain. It is cut to 123 before it is multiplied: 5 * 123 = 615,
  // where 5 * 123.9 would heal 619.
  healer->MinAtkPower = healer->MaxAtkPower = 123.9;
  hero->HP = 1000;
  Wait(1);
  EXPECT_EQ(hero->HP, 1000);
  hero->ActionState = ActionState::Attack;
  Wait(1);
  EXPECT_EQ(hero->HP, 1615);
}

TEST_F(UnitActionsTest, ADragonsFourthTurnDependsOnModeAndSwitch) {
  // Enough health to outlast every turn of this test.
  StillEnemy({15, 6})->HP = 1e9;
  const Ref<Player> dragon = field.AddDragon(0);
  dragon->TransformSkill = {Noted('d')};
  root->HUD->DragonSkillButton->Interactable = true;
  root->HUD->DragonSkillButton->OnClick.AddForever([&] {
    NotedSkill::casts += "button";
    // Stands in for the cast behind the real button; without the reset the count would stay at 3.
    dragon->DragonAttackStack = 0;
  });
  // Plays from a fresh count up to 3, where nothing may have been cast yet, and on through the
  // fourth turn, which brings the count down again. Returns what was cast in that turn.
  const auto fourTurns = [&] {
    NotedSkill::casts.clear();
    dragon->DragonAttackStack = 0;
    EXPECT_TRUE(WaitUntil([&] { return dragon->DragonAttackStack == 3; }));
    EXPECT_EQ(NotedSkill::casts, "");
    EXPECT_TRUE(WaitUntil([&] { return dragon->DragonAttackStack < 3; }));
    return NotedSkill::casts;
  };
  EXPECT_EQ(fourTurns(), "");
  root->HUD->AutoDragonSkill = true;
  EXPECT_EQ(fourTurns(), "button");
  // The switch is still on, so this also shows that the tower takes precedence: the skill is cast
  // without the button.
  field.Stage->IsTower = true;
  EXPECT_EQ(fourTurns(), "d");
  Wait(3);
  EXPECT_EQ(dragon->DragonAttackStack, 0) << "it does not attack while it casts";
  EXPECT_EQ(dragon->TransformSkillCoolTimes[0], 10) << "a follower's cooldown stands still";
}

TEST_F(UnitActionsTest, TheFirstReadySkillIsCastAndHoldsItsCaster) {
  const Ref<Player> boss = Acting(StillEnemy({20, 6}, 2002));
  boss->Skill = {Noted('a'), Noted('b'), Noted('c')};
  // The first skill is not ready for three seconds, so the second is cast. It then holds the boss,
  // and the third waits although it is ready.
  boss->SkillCoolTimes = {3, 0, 0};
  Wait(1);
  EXPECT_EQ(NotedSkill::casts, "b");
  EXPECT_NEAR(boss->SkillCoolTimes[1], 9, 0.1f);
  EXPECT_EQ(PlaceOf(boss).x, 20) << "a skill that is ready needs no walk";
  // Brings the time to 3.1 seconds, so the first skill is ready too, while the second still cools
  // down. From the end of the list that leaves "c" and then "a".
  Wait(2.1f);
  field.Stage->IsGuildBoss = true;
  for (const char* casts : {"bc", "bca"}) {
    // Any skill can let the caster go, since the unit is passed in; here the first one ends the
    // hold of another.
    boss->Skill[0]->ReturnToIdle(*boss, true);
    Wait(0.1f);
    EXPECT_EQ(NotedSkill::casts, casts) << "a guild boss takes its last skill first";
  }

  field.Stage->IsGuildBoss = false;
  // Everything is ready and the hold is released, so nothing but death keeps the boss from
  // casting.
  boss->SkillCoolTimes = {0, 0, 0};
  boss->KillSelf();
  boss->Skill[0]->ReturnToIdle(*boss, true);
  Wait(0.2f);
  EXPECT_EQ(boss->ActionState, ActionState::Dead);
  EXPECT_EQ(NotedSkill::casts, "bca");
}

TEST_F(UnitActionsTest, AHeroCastsTheSkillsOfItsClassAndItsSword) {
  hero->ActionState = ActionState::Skill;
  hero->UseHeroNormalSkill();
  EXPECT_EQ(hero->ActionState, ActionState::Idle) << "it has none yet";
  root->HeroSkillLoader->ClassSkillList = {Noted('a'), Noted('b')};
  // An index into the class list, counted from zero, so this picks 'b'.
  hero->SetHeroNormalSkill(1);
  hero->UseHeroNormalSkill();
  Wait(1);
  EXPECT_NEAR(hero->NormalSkillCoolTimes, 9, 0.1f);

  // The second entry names the asset that Noted('b') stored above, so that call has to come first.
  ContentFiles::Put("assets/NotedSwords.json",
                    R"({"DragonSwordData": {"DataList": [{}, {"DragonSwordSkill": "Notedb"}]}})");
  root->DragonSwordData = DataAsset::Load<DragonSwordData>("NotedSwords");
  hero->SetDragonSwordSkill(1);
  hero->UseDragonSwordSkill();
  EXPECT_EQ(NotedSkill::casts, "bb");
  hero->SetDragonSwordSkill(-1);
  EXPECT_FALSE(hero->DragonSwordSkill);
}

TEST_F(UnitActionsTest, AgainstTheWorldBossItsOwnStickHoldsSkillsBack) {
  const WorldBoss& fight = *Template::Find("Scene/WorldBoss")->Make<WorldBoss>();
  StillEnemy({13.9f, 6});
  hero->Skill = {Noted('a')};
  hero->SkillCoolTimes = {0};
  // Held one unit to the right until the release below; a hero who is being steered must not cast.
  fight.JoyStick->Drag(Vec2(fight.JoyStick->object->WorldPosition()) + Vec2(1, 0));
  Acting(hero);
  Wait(2);
  EXPECT_EQ(NotedSkill::casts, "");
  fight.JoyStick->Release();
  EXPECT_TRUE(WaitUntil([&] { return NotedSkill::casts == "a"; }));
}

}  // namespace
}  // namespace kestrune
