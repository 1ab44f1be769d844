#include <fmt/format.h>

#include <set>

#include "engine/draw/VirtualCamera.h"
#include "engine/navigation/NavAgent.h"
#include "game/app/CamController.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/drops/DropItem.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/BehaviourTree.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/skills/kit/Guards.h"
#include "tests/game/skills/SkillTest.h"

namespace kestrune {

namespace {

constexpr float Step = 0.05f;

// Every skill asset is cast among bystanders that do nothing, and the world is compared before and after.
class CutCast : public SkillTest {
 protected:
  CutCast() { root->HUD->SkillUI->Show(); }

  // The unit's AI runs, so that a skill that leaves it stopped is found out.
  static Ref<Player> Passive(Ref<Player> unit) {
    Still(unit)->HP = unit->EntireHP = 1e9;
    unit->BT->tree = DataAsset::Load<BehaviourTree>("Tree/Still");
    unit->BT->Restart();
    unit->StartAI();
    return unit;
  }

  void SetUpFight() {
    clearing.Clear();
    root->CamController->SetDefaultOrthoSize();
    hero = Passive(field.AddHero(At(0)));
    hero->Target = Passive(field.AddEnemy(1, At(2)));
    units = {hero, hero->Target, Passive(field.AddEnemy(1, At(5, 2))), Passive(field.AddAlly(4, At(-2, 1)))};
  }

  Ref<Player> AddCaster(const Skill& skill) {
    if (Clearing::CarrierOf(skill) != -1) return Passive(clearing.AddCarrier(skill, At(4)));
    for (const TransformationDataContainer& dragon : root->TransformationData->DataList) {
      if (dragon.TransformSkill == &skill) return Transform(dragon);
      if (!skill.Path().starts_with("Skill/Dragon/")) continue;
      const Ref<Player> companion = field.AddDragon(dragon.DragonIdx);
      companion->Target = hero->Target;
      if (std::ranges::count(companion->TransformSkill, Ref<const Skill>(&skill))) return Passive(companion);
      std::erase(field.Stage->myTeamList, companion);
      ReturnToPool(companion->object);
    }
    return hero;
  }
  Ref<Player> Transform(const TransformationDataContainer& dragon) {
    Transformation& form = *hero->Get<Transformation>();
    form.UpdateTransformationData(&dragon);
    form.TransformPlayer();
    while (form.IsTransforming) Run(Step);
    hero->Target = units[1].Get();
    return hero;
  }

  Ref<Player> BeginCast(const Skill& skill) {
    SetUpFight();
    const Ref<Player> caster = AddCaster(skill);
    units.emplace_back(caster);
    Run(0.35f);
    cameraSize = Camera().Size;
    things = Things();
    // Cards and swords are cast beside whatever else the hero does.
    if (!skill.Path().starts_with("Skill/Card/") && !skill.Path().starts_with("Skill/Sword/"))
      caster->ActionState = ActionState::Skill;
    skill.Execute(*caster);
    return caster;
  }

  void Run(float seconds) {
    for (; seconds > 0; seconds -= Step) world.Step(Step);
  }
  VirtualCamera& Camera() const { return *root->CamController->Get<VirtualCamera>(); }
  std::set<const Object*> Things() const {
    std::set<const Object*> shown;
    for (const Object* holder : {BattleObject(), field.Stage->MyTeam.Get(), field.Stage->EnemyTeam.Get()})
      for (const Object* child : holder->Children())
        if (child->IsShown() && !child->IsDestroyed()) shown.insert(child);
    return shown;
  }

  // The skill's changes to what outlives a scene.
  std::string ChangesOfTheRoot() const {
    std::string changes;
    if (Time::Scale() != 1) changes += " time scale;";
    if (root->JoyStick->Locked) changes += " stick;";
    if (!root->CamController->IsOriginPriority()) changes += " camera priority;";
    if (!root->HUD->SkillUI->IsShown()) changes += " skill buttons;";
    return changes;
  }

  static std::string ChangesOf(const Player& unit) {
    std::string changes;
    if (!unit.IsAIActive()) changes += " AI;";
    if (unit.ActionState == ActionState::Skill) changes += " still casting;";
    if (unit.Invincible || unit.IsShield()) changes += " invincible;";
    if (unit.IgnoreKnockback) changes += " immune to pushes;";
    if (unit.MoveSpeed != unit.OriginMoveSpeed) changes += " slowed;";
    if (!unit.IsFollower && !unit.NavMeshAgent->IsEnabled()) changes += " agent;";
    if (unit.SkeletonAnim()->RealTime || unit.SkeletonAnim()->TimeScale != 1) changes += " animation speed;";
    return changes;
  }

  std::string Changes() {
    std::string changes = ChangesOfTheRoot();
    if (std::abs(Camera().Size - cameraSize) > 0.01f) changes += " zoom;";
    for (const SameUnit& unit : units)
      if (unit.Alive()) changes += ChangesOf(*unit.Get());
    // Summoned enemies stay until they are beaten, which they must allow.
    for (const Ref<Player> enemy : std::vector(field.Section->EnemyList)) {
      if (!enemy || enemy->Invincible || std::ranges::count(units, enemy.Get(), &SameUnit::Get)) continue;
      std::erase(field.Section->EnemyList, enemy);
      ReturnToPool(enemy->object);
    }
    // Only what skills make counts: a death leaves drops behind.
    for (const Object* thing : Things())
      if (!things.contains(thing) && !thing->Get<DropItem>()) changes += " " + thing->Name + " is left;";
    return changes;
  }

  // What is still different when everything has had its time.
  std::string Settle() {
    constexpr float Longest = 35, Interval = 0.25f;
    Run(Interval);
    for (float waited = 0; waited < Longest && !Changes().empty(); waited += Interval) Run(Interval);
    return Changes();
  }

  template <class Cut>
  void CutEverySkill(std::initializer_list<float> moments, Cut cut) {
    const std::vector<std::string> paths = Clearing::SkillPaths();
    ASSERT_GT(paths.size(), 45u);
    for (const std::string& path : paths)
      for (const float moment : moments) {
        SCOPED_TRACE(fmt::format("{} at {} s", path, moment));
        const int errorsBefore = Log::ErrorCount();
        const Ref<Player> caster = BeginCast(*DataAsset::Load<Skill>(path));
        Run(moment);
        const bool isOver = Changes().empty();
        cut(*caster);
        EXPECT_EQ(Settle(), "");
        EXPECT_EQ(Log::ErrorCount(), errorsBefore);
        if (isOver && moment > 1) break;
      }
  }

  std::vector<SameUnit> units;
  std::set<const Object*> things;
  float cameraSize = 0;
};

TEST_F(CutCast, OneThatIsNotCutLeavesNothingBehind) {
  CutEverySkill({0}, [](Player&) {});
}

TEST_F(CutCast, ByTheCastersDeathLeavesNothingBehind) {
  CutEverySkill({0.1f, 1.5f, 3.2f}, [](Player& caster) {
    caster.HP = 0;
    caster.ActionState = ActionState::Dead;
  });
}

TEST_F(CutCast, ByTheCastersReturnToThePoolLeavesNothingBehind) {
  CutEverySkill({0.1f, 0.65f, 2.4f, 4.7f}, [](Player& caster) { ReturnToPool(caster.object); });
}

TEST_F(CutCast, ByTheLossOfItsTargetEndsAllTheSame) {
  CutEverySkill({0.1f, 2.1f}, [](Player& caster) { caster.Target = nullptr; });
}

TEST_F(CutCast, ByTheEndOfTheSceneGivesBackWhatOutlivesIt) {
  for (const std::string& path : Clearing::SkillPaths()) {
    SCOPED_TRACE(path);
    BeginCast(*DataAsset::Load<Skill>(path));
    Run(1.1f);
    Object* scene = field.Stage->object;
    while (scene->Parent()) scene = scene->Parent();
    scene->Destroy();
    PoolManager::Instance()->ClearAllPool();
    Run(Step);
    EXPECT_EQ(ChangesOfTheRoot(), "");
    field = Sandbox();
    clearing.TakeOver();
  }
}

// A missing animation or event key is logged as an error by the cast that waits for it.
class ContentSkills : public CutCast {};

TEST_F(ContentSkills, FindTheirAnimationsAndEventKeysOnEveryCarrier) {
  std::set<std::pair<int, std::string>> casts;
  for (const CharacterResourceData& row : root->GameData->TableDataDic<CharacterResourceData>()) {
    const Ref<Player> sample = root->CharacterPrefabLoader->GetPrefab(row.PrefabKey)->Make<Player>();
    EXPECT_EQ(sample->Skill.size(), sample->SkillCoolTimes.size()) << row.ID;
    for (const Ref<Skill>& skill : sample->Skill) casts.emplace(row.ID, skill->Path());
    sample->object->Destroy();
  }
  hero->Invincible = true;
  // All at once, each caster with a tank to smash.
  for (const auto& [character, path] : casts) {
    Template::Find("Stage/WaterTank")->Make()->SetWorldPosition(At(8));
    const Ref<Player> caster = Passive(clearing.AddCharacter(character, At(6)));
    caster->NavMeshAgent->Avoids = false;
    Clearing::Cast(*DataAsset::Load<Skill>(path), *caster);
  }
  for (int i = 0; i < 160; ++i) world.Step(Time::LongestFrame);
}

}  // namespace

}  // namespace kestrune
