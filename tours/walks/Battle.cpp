/*
 * Sets up fights in a sandbox and takes pictures at chosen moments. Each walk starts the game
 * before it makes the sandbox, then places its units. From there it waits either for a time or for
 * a state of a unit, such as lost health or a hidden object, often with a fraction of a second
 * added for what follows. The last two walks hold units in place, to show signs and attacks side
 * by side.
 */
#include <fmt/format.h>

#include <cmath>

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/ProjTest.h"
#include "game/battle/units/UsingSkillObject.h"
#include "game/battle/units/WaveGauge.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "harness/RunningGame.h"
#include "harness/Sandbox.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Until just after the next hit on the unit.
Routine NextHit(Ref<Player> victim) {
  // The health is read when the wait begins, so earlier hits do not count. A hit shows only by
  // health below that value, and healing in between can hide it.
  const double before = victim->HP;
  co_await Until{[=] { return victim->HP < before; }};
  co_await Seconds{0.04f};
}

void MakeHardy(Player& unit, double health) {
  // Health and its maximum change together, and the bar is set up again to match.
  unit.HP = unit.EntireHP = health;
  unit.HealthBar->InitBar(unit);
}

}  // namespace

WALK(BattleDuel) {
  RunningGame::Start();
  Sandbox field;
  const Ref<Player> hero = field.AddHero({7, 6}), goblin = field.AddEnemy(4, {15, 6}, 2);
  // Thrown back by every blow, it would never answer one.
  goblin->IgnoreKnockback = true;
  Root::Instance()->CamController->SetOrthoSize(8);
  co_await Seconds{0.38f};
  tour.Picture("they meet");
  co_await NextHit(goblin);
  tour.Picture("the first blow");
  co_await NextHit(hero);
  tour.Picture("the answer");
  co_await Until{[=] { return goblin->IsDead(); }};
  co_await Seconds{0.3f};
  tour.Picture("the fall");
  // The fallen goblin stays for a while, and the last picture waits until it is hidden.
  co_await Until{[=] { return !goblin->object->IsShown(); }};
  co_await Seconds{0.55f};
  tour.Picture("what remains");
}

WALK(BattleBrawl) {
  RunningGame::Start();
  Sandbox field;
  const Ref<Player> hero = field.AddHero({36, 6});
  // Enough health to stand among forty enemies until the last picture.
  MakeHardy(*hero, 20000);
  Root::Instance()->CamController->SetOrthoSize(12);
  field.AddDragon(1);
  field.AddFollower(1, 4);
  field.AddFollower(2, 3);
  // The ten kinds repeat, so forty enemies are four of each.
  constexpr int Kinds[] = {1, 4, 2, 9, 3, 5, 8, 11, 10, 6};
  for (int i = 0; i < 40; ++i) {
    // Steps of 2.4 radians spread the enemies all around the hero. The distance grows from 5 to
    // 8.9, but only sideways: up and down it stays within 5.5 of the middle, so y lies between 0.5
    // and 11.5.
    const float angle = float(i) * 2.4f, distance = 5 + float(i) * 0.1f;
    field.AddEnemy(Kinds[i % std::size(Kinds)], Vec2{36 + std::cos(angle) * distance, 6 + std::sin(angle) * 5.5f}, 2);
  }
  co_await Seconds{0.5f};
  tour.Picture("forty come");
  for (const char* name : {"surrounded", "in the thick of it", "they thin out"}) {
    co_await Seconds{1.5f};
    // Waits for the hero's next attack and then a little into it, so that the picture does not
    // fall between two blows.
    co_await Until{[=] { return hero->ActionState == ActionState::Attack; }};
    co_await Seconds{0.3f};
    tour.Picture(name);
  }
}

WALK(BattleBoss) {
  RunningGame::Start();
  Sandbox field;
  const Ref<Player> hero = field.AddHero({9, 6}), golem = field.AddEnemy(2001, {17, 6});
  // He stands two blows, and both land.
  hero->HP = hero->EntireHP = 10 * golem->MaxAtkPower;
  golem->Accuracy = 200;
  field.AddDragon(0);
  field.AddFollower(2, 8);
  co_await Seconds{0.4f};
  tour.Picture("its call");
  // The first blow passes without a picture. After two seconds the wait starts afresh with the
  // health that is left, and ends at the next one.
  co_await NextHit(hero);
  co_await Seconds{2};
  co_await NextHit(hero);
  tour.Picture("its blow");
  // The camera turns to the golem before it rallies.
  StageManager::Instance()->EventCam->Follow = golem->object;
  golem->ReinforceSelf();
  // It grows as it rallies, and the picture waits until it is more than 0.2 above the size in its
  // data.
  co_await Until{[=] { return golem->CharacterSize > golem->CData->CharacterSize + 0.2f; }};
  tour.Picture("it rallies");
  // The golem is killed only when the sequence of its rally is over.
  co_await Until{[=] { return !golem->OnAnimSequence; }};
  golem->KillSelf();
  co_await Until{[=] { return !golem->object->IsShown(); }};
  co_await Seconds{0.45f};
  tour.Picture("its end");
}

WALK(BattleSteering) {
  RunningGame::Start();
  Sandbox field;
  // Shut before anyone walks, so that the party comes up against it.
  field.OpenGate(false);
  field.AddHero({6, 6});
  field.AddDragon(2);
  for (const int place : {1, 2, 3}) field.AddFollower(place, place * 5);
  // Steering is set once and must hold through the waits below: the party walks for 3.7 seconds
  // until the second picture, and goes on by itself when the gate opens.
  field.Steer({1, 0});
  co_await Seconds{2};
  tour.Picture("in a row");
  co_await Seconds{1.7f};
  tour.Picture("the gate holds");
  field.OpenGate(true);
  co_await Seconds{1.2f};
  field.Steer({1, 0.8f});
  co_await Seconds{0.8f};
  tour.Picture("through the gate");
}

// All that can be seen on a unit besides its figure.
WALK(BattleSigns) {
  const Ref<Root> root = RunningGame::Start();
  Sandbox field;
  // Without their AI the units stay where they are put. The unit is returned so that this can wrap
  // the call that adds it.
  const auto still = [](Ref<Player> unit) {
    unit->StopAI();
    return unit;
  };
  const Ref<Player> hero = still(field.AddHero({33, 7.5f})), friendly = still(field.AddHero({39, 7.5f}));
  const Ref<Player> frozen = still(field.AddEnemy(9, {32, 1})), shining = still(field.AddEnemy(25, {35, 1}));
  const Ref<Player> poisoned = still(field.AddEnemy(12, {38, 1})), boss = still(field.AddEnemy(2002, {36, 11}));
  field.Watch({36, 7}, 11);
  hero->LookAtTargetPos({});
  hero->ActivateRangeFx();
  hero->AddTimeBuff(6501, StatType::ATK, 12, 5, hero->object);
  friendly->PlayerUI->Show();
  friendly->Nickname->SetText("Marigold");
  friendly->Level->SetText("Lv.27");
  friendly->IncreaseSpeed(9);
  boss->LookAtTargetPos({});
  boss->ActivateBossSpeech(105002);
  const Ref<WaveGauge> gauge = Template::Find("Battle/WaveGauge")->Make<WaveGauge>(root->HUD->object);
  gauge->object->SetLocalPosition({0, -560});
  gauge->Initialize(5);
  gauge->ActivateWaveClearFx();
  gauge->UpdateGauge(2, 5, 3, 12);
  const Ref<Object> fan = Object::Make("Fan");
  fan->Add<ProjTest>();
  fan->SetWorldPosition({40.5f, 13});
  // What was started above has run for 1.35 seconds in the first picture, while the states set
  // below are only a quarter of a second old.
  co_await Seconds{1.1f};

  hero->AddStun(1, 100);
  frozen->AddFreeze(3, 1, hero);
  frozen->ActivateExclamationMark();
  shining->SetSkeletonEmission({1, 0.7f, 0.2f}, 1);
  poisoned->IsPoisoned = true;
  poisoned->AddDamage(40, 0, hero, false, false);
  co_await Seconds{0.25f};
  tour.Picture("states");

  // Keeps the two sets of signs apart. The boss's speech and the sign over the friend are taken
  // down by hand, and what comes up below is 0.3 seconds old in the picture.
  co_await Seconds{3};
  boss->DeactivateBossSpeech();
  hero->ActivateClearSpeech("That was close. Is everybody still in one piece?");
  frozen->AddSpeech("Brr!", 1, false);
  friendly->PlayerUI->Hide();
  friendly->AddHealText(250);
  HangEffect(Template::Find("Effect/Heal"), friendly->object);
  friendly->AddLvUpText();
  shining->AddDamage(20, 100, hero, false, false);
  boss->AddDamage(0, 0, hero, false, false);
  hero->SpawnSoul({40, 2}, {});
  ShowEffect(field.Stage->UsingSkillObj, poisoned->object->WorldPosition() + Vec3(2, 0))
      ->Get<UsingSkillObject>()
      ->Activate(Sprite::Find("icon_skill_Meteor"));
  co_await Seconds{0.3f};
  tour.Picture("words");
}

// Every character in the middle of its attack, on an enemy that cannot be seen.
WALK(BattleCharacters) {
  const Ref<Root> root = RunningGame::Start();
  Sandbox field;
  std::vector<int> characters;
  for (const CharacterData& row : root->GameData->TableDataDic<CharacterData>()) characters.push_back(row.ID);
  // Four columns and six rows. The page must be a multiple of the columns for the places below to
  // come out right.
  constexpr std::size_t Columns = 4, Page = 24;
  // The characters stand on the open grass beside the sandbox's ground.
  for (std::size_t first = 0; first < characters.size(); first += Page) {
    // Far from the characters, which the camera watches around (72, 10), and without AI, so that
    // he does not walk into the picture.
    const Ref<Player> hero = field.AddHero({1, 1});
    hero->StopAI();
    for (std::size_t i = first; i < std::min(first + Page, characters.size()); ++i) {
      const Ref<Player> unit = field.AddAlly(characters[i], {}, 1);
      // Number 29 is the sixth of the second page: 29 % 4 = 1 and 29 % 24 / 4 = 1, which puts it
      // at x = 69 and y = 16.4.
      const Vec2 place{64 + float(i % Columns) * 5, 22 - float(i % Page / Columns) * 5.6f};
      const Ref<Player> aim = field.AddEnemy(1, {});
      // Both follow themselves and have no navigation, so that neither leaves its place to reach
      // the other or a leader.
      for (const Ref<Player>& fixed : {unit, aim}) {
        fixed->IsFollower = false;
        fixed->FollowTarget = fixed;
        fixed->NavMeshAgent = nullptr;
        fixed->Get<NavAgent>()->SetEnabled(false);
      }
      unit->WarpPos(place);
      unit->Target = aim;
      // Just within the unit's reach, but at most 2.9 away, as the next column is only 5 further:
      // a range of 1.5 gives 1.4, and a range of 8 gives 2.9.
      aim->WarpPos(place + Vec2(std::min(unit->AttackRange, 3.0f) - 0.1f, 0));
      // Only the target loses its AI. The unit keeps its own, for it has to attack by itself.
      aim->StopAI();
      aim->SetSkeletonAlpha({1, 1, 1, 0});
      aim->Shadow->SetEnabled(false);
    }
    field.Watch({72, 10}, 19);
    // Otherwise numbers would rise from enemies that cannot be seen.
    root->disableDamageText = true;
    co_await Seconds{0.52f};
    tour.Picture(fmt::format("from {}", characters[first]));
    // Clears the field only after the picture. Units left from this page would stand in the places
    // of the next, and old enemies would stay in the section's list.
    PoolManager::Instance()->RestoreAllPool();
    field.Section->EnemyList.clear();
  }
}

}  // namespace kestrune
