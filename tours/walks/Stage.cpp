/*
 * Plays stages in a booted game and takes pictures at chosen moments. Most walks jump to a section
 * with GoTo and EnterSection, and Introduce adds the entrance of a boss. Conditions such as a
 * wave's end or a soul scene are waited for first, and Pictures then counts its seconds from
 * there. Where waiting for play would take too long or be left to chance, a walk kills bosses,
 * stops the AI or moves the hero itself.
 */
#include <string>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/FinalStageRewardPopup.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Transformation.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/StagePlay.h"
#include "tours/Tour.h"

namespace kestrune {

using namespace StagePlay;

namespace {

// Looked up at each call instead of being kept, because the walks load one stage after another.
StageManager& Stage() {
  return *StageManager::Instance();
}

// Pictures at those seconds of real time from now.
Routine Pictures(Tour& tour, std::string name, std::vector<float> times) {
  float passed = 0;
  for (const float time : times) {
    // The times count from the start, so each wait is the difference to the one before: {1.1, 3.8}
    // waits 1.1 and then 2.7 seconds. They must therefore be in rising order.
    co_await RealSeconds{time - std::exchange(passed, time)};
    tour.Picture(name);
  }
}

// The pictures count from entering the section, and the routine ends when the boss fight has
// begun. With an empty list it takes none and merely leads up to the fight.
Routine Introduce(Tour& tour, std::string name, int stage, int section, std::vector<float> times) {
  co_await GoTo(stage, section);
  // Set after GoTo, on the hero of the stage just reached, and before the section is entered, so
  // that the boss cannot end the walk.
  Hero().Invincible = true;
  co_await EnterSection(section);
  co_await Pictures(tour, name, times);
  co_await BossFight();
}

// Returns as the soul animation starts, so that the times of the next pictures count from its
// beginning.
Routine SoulScene() {
  KillBosses();
  co_await Until{[] { return Stage().IsBossSoulAnim; }};
}

}  // namespace

WALK(StageRoad) {
  BootedGame game;
  co_await game.Play("ready-month");
  // The stage in progress is given up first; then the section is set back to 0 and the road starts
  // from a fresh load.
  Stage().Lose();
  Root::Instance()->SetCurrentSection(0);
  Root::Instance()->LoadStage(false, false);
  co_await NextLoad();
  co_await Pictures(tour, "the team appears", {0.7f});
  co_await EnterSection(0);
  co_await Pictures(tour, "coins", {0.7f});
  co_await Until{[] { return Hero().ActionState == ActionState::Attack; }};
  co_await Pictures(tour, "fight", {0.3f, 1.3f});
  co_await Until{[] { return Stage().CurrentSection()->IsWaveEnded(); }};
  co_await Pictures(tour, "cleared", {0.9f});
  // The game stands still when the totem appears, and the pictures go on because Pictures waits in
  // real time.
  co_await Until{[] { return Time::Scale() == 0; }};
  co_await Pictures(tour, "totem", {1.2f, 3.2f});
  Hero().WarpPos(Stage().CurrentSection()->TransformationTotem->object->WorldPosition() + Vec3(1, -1));
  co_await Pictures(tour, "totem used", {0.6f});
}

WALK(StageFirstSteps) {
  BootedGame game;
  co_await game.Play("ready-hour");
  // The tutorial step is stored before GoTo, so that the section starts with it. The same holds
  // for the second step below.
  SaveManager::SetValue(Root::Instance()->UserData->Tutorial, Tutorial::Start, UserData::DataType::Quest);
  co_await GoTo(0, 0);
  tour.Picture("without bars");
  co_await EnterSection(0);
  co_await Pictures(tour, "first fight", {0.1f, 3});

  SaveManager::SetValue(Root::Instance()->UserData->Tutorial, Tutorial::Transform, UserData::DataType::Quest);
  co_await GoTo(0, 2);
  co_await EnterSection(2);
  co_await Seconds{1};
  Hero().WarpPos(Stage().CurrentSection()->TransformationTotem->object->WorldPosition());
  // The hero was put right on the totem; the walk goes on once that has started the tutorial.
  co_await Until{[] { return Root::Instance()->IsOnTutorial; }};
  co_await Pictures(tour, "the first totem", {1.5f});
  Root::Instance()->HUD->DragonSkillButton->Press();
  co_await Seconds{0.5f};
  tour.Picture("the dragon's skill");
}

WALK(StageMidBosses) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await Introduce(tour, "goblin king", 0, 4, {1.1f, 3.8f});
  co_await Introduce(tour, "warlord", 3, 4, {1.5f});
  co_await Introduce(tour, "spider queen", 7, 4, {1, 1.8f, 4.4f});
  co_await Introduce(tour, "bone lord", 12, 4, {1.5f});
  // Follows the last Introduce, so its 3 seconds count from the start of that fight.
  co_await Pictures(tour, "fight", {3});
}

WALK(StageBosses) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await Introduce(tour, "golem", 0, 9, {1.2f, 2, 3.8f});
  co_await Introduce(tour, "reaper", 3, 9, {0.5f, 1.4f, 4.1f});
  co_await Introduce(tour, "trolls", 7, 9, {0.7f, 1.3f, 3.1f});
  co_await Introduce(tour, "kraken", 12, 9, {1.5f, 3.7f, 4.5f});
  co_await Introduce(tour, "giants", 20, 9, {1.5f});
  co_await Pictures(tour, "fight", {2, 4, 6});
}

WALK(StageClear) {
  BootedGame game;
  co_await game.Play("ready-month");
  SaveManager::SetListIdx(Root::Instance()->UserData->NewMapQuestDone, 0, 0, UserData::DataType::UserInfo);
  co_await Introduce(tour, "", 2, 4, {});
  // SoulScene is not used here, because a picture is wanted between the boss's fall and its soul.
  KillBosses();
  co_await Pictures(tour, "the mid boss falls", {1.5f});
  co_await Until{[] { return Stage().IsBossSoulAnim; }};
  co_await Pictures(tour, "its soul", {3, 4.5f, 9.4f});
  co_await Introduce(tour, "", 2, 9, {});
  co_await SoulScene();
  co_await Pictures(tour, "new map", {6, 9});
  co_await NextLoad();
  co_await Pictures(tour, "next stage", {2});
}

WALK(StageLost) {
  BootedGame game;
  co_await game.Play("ready-hour");
  co_await Introduce(tour, "", 1, 4, {});
  // With nobody fighting, neither side can win, and the stage is lost when its time runs out.
  Stage().StopAllAI();
  co_await Until{[] { return Stage().Result == StageManager::Outcome::Lost; }};
  co_await Pictures(tour, "time is over", {1});
  co_await NextLoad();
  co_await Pictures(tour, "three sections back", {3});
  // The second way to lose: after the load that follows the timeout, the hero of the new stage
  // falls.
  Hero().KillSelf();
  co_await Pictures(tour, "fallen", {1.8f});
}

WALK(StageLoot) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await GoTo(0, 3);
  co_await Seconds{3.4f};
  // The AI is stopped so that the hero stays where he is put and does not run off to fight.
  Stage().StopAllAI();
  HUD& hud = *Root::Instance()->HUD;
  const Vec3 hero = Stage().CurrentSection()->CenterPos->WorldPosition() + Vec3(-5, -2);
  Hero().WarpPos(hero);
  Stage().AddFarmingItem(hero + Vec3(0, 2));
  // Six coins on one spot, worth 9000 together.
  for (const int gold : {500, 1500, 2500, 500, 1500, 2500}) Stage().AddDropCoin(hero, gold, false);
  Stage().AddDungeonRangeItem(hero + Vec3(-3, -3));
  Stage().AddDungeonMagnetItem(hero + Vec3(3, -3));
  co_await Pictures(tour, "drops", {0.8f, 2.2f});
  // The contents drop after half a second, so the first picture, at 0.3, comes before that and the
  // second, at 1.6, after it.
  Stage().SpawnBox(hero + Vec3(2, 2))->DropItemAfterTime(0.5f);
  co_await Pictures(tour, "chest", {0.3f, 1.6f});
  co_await Seconds{2.5f};
  Hero().Get<Transformation>()->TransformPlayer();
  co_await Pictures(tour, "transformation", {0.3f, 0.85f, 2});
  hud.FarmingItemBtn->Press();
  co_await Pictures(tour, "loot", {0.6f});
}

WALK(StageEvents) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await GoTo(27, 1);
  co_await EnterSection(1);
  co_await Seconds{1};
  Stage().StopAllAI();
  StageSection& section = *Stage().CurrentSection();
  // Needs an enemy in the list, which the second of waiting above allows for; at throws if there
  // is none.
  section.DoEarthQuake(section.EnemyList.at(0));
  co_await Pictures(tour, "earthquake", {1, 1.65f});
  // The section is given what the routine uses before it is started. The cooldown is 6, so the
  // pictures at 7 and 8.7 seconds come after it.
  section.SkeletonObj = Template::Find("Stage/AncientDragon");
  section.SkeletonEffectObj = Template::Find("Stage/AncientBlast");
  section.AreaFx = Template::Find("Stage/AncientArea");
  section.AncientDragonCoolDown = 6;
  Root::Instance()->HUD->StageUI->AncientDragonGaugeObj->Show();
  section.DoAncientDragonRoutine();
  co_await Pictures(tour, "ancient dragon", {7, 8.7f});
}

WALK(StageFinal) {
  BootedGame game;
  co_await game.Play("ready-month");
  // Stages and sections count from 0, so this is section ten of stage fifty.
  co_await Introduce(tour, "", 49, 9, {});
  co_await SoulScene();
  co_await Pictures(tour, "final stage", {8});
  ContentUI::Instance().FinalStageRewardPopup->Button->Press();
  co_await Pictures(tour, "its reward", {1.5f});
}

}  // namespace kestrune
