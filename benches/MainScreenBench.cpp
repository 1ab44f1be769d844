#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/SkillSocket.h"
#include "game/hud/StageUI.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"
#include "harness/Brawl.h"
#include "harness/RunningGame.h"
#include "harness/Sandbox.h"
#include "server/seed/Hero.h"

namespace kestrune {

namespace {

constexpr float Frame = 1 / 60.0f;

// The main screen of the late game, with every button out.
struct LateGame {
  LateGame() {
    Random::Seed(1);
    DrawingSystem::Current()->SetResting(true);
    GrowHero(*root, 250, 0);
    root->UserData->Tutorial = Tutorial::EquipmentSlot;
    root->SceneLoadManager->ActiveScene = "Stage";
    hud->Initialize();
    hud->ActivateStageContent(true);
    hud->SetGameUIPlayMod();
    hud->SetChannelContentButtons(true);
  }

  World world;
  const Ref<Root> root = RunningGame::Start();
  const Ref<HUD> hud = root->HUD;
  Sandbox field;
};

BENCH(MainScreenIdle) {
  LateGame game;
  const Ref<Player> hero = game.field.AddHero({4, 6});
  hero->StopAI();
  const Ref<HeroSkillExecutor> skills = hero->GetOrAdd<HeroSkillExecutor>();
  game.hud->UpdateSkillSocket(game.root->UserData->HeroSkillList);
  // All five skills cool down, and the idle time never reaches the power-save screen.
  const auto coolDown = [&] {
    skills->SkillCoolDownList.assign(5, 30);
    game.hud->UISavingMode->Leave();
  };
  const auto frames = [&] {
    for (int i = 0; i < 60; ++i) Bench::DrawnFrame();
  };
  // The whole frame of an empty field: more than the main screen alone.
  Bench::Within("an idle frame with the main screen", Bench::Measure({frames, 60, coolDown}), 0.08);
  coolDown();
  Bench::Count("its allocations in 60 frames", Bench::Allocations(frames), 0, 1);
}

BENCH(MainScreenPowerSave) {
  LateGame game;
  Brawl brawl(game.field, 10, {{2, 1}, {14, 11}});
  game.field.Watch({8, 6}, 10);
  DrawingSystem& drawing = *DrawingSystem::Current();
  const auto frame = [&] {
    brawl.Refill();
    game.world.Step(Frame);
    drawing.BuildVertices();
  };
  const double normal = Bench::Measure({frame});
  game.hud->ActivatePowerSaveMode();
  Bench::Compare("a frame of a fight behind the power-save screen, against one in sight", Bench::Measure({frame}),
                 normal, 0.23);

  const double withBattle = double(drawing.BuildVertices());
  game.field.Stage->object->Hide();
  game.field.Stage->SelectedMap->object->Hide();
  Bench::Count("vertices of the battle behind it", withBattle - double(drawing.BuildVertices()), 0, 1);
}

}  // namespace

}  // namespace kestrune
