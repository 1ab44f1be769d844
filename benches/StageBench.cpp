#include <algorithm>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/state/UserData.h"
#include "harness/RunningGame.h"
#include "server/seed/Hero.h"

namespace kestrune {

namespace {

constexpr int Frames = 90 * 60;

// The frames of a grown hero's way through the first sections of a stage, with the main screen over them.
std::vector<double> PlayStage(bool withLaterSections) {
  Random::Seed(1);
  World world;
  const Ref<Root> root = RunningGame::Start();
  GrowHero(*root, 200, 0);
  // The state is saved on the server; without one, each entry of a section would wait for the disk.
  root->serverData = true;
  static_cast<ScriptedTransport&>(*root->HttpRequest->Transport).OnCall = [](const HttpCall&) {
    return HttpReply::Make(200, R"({"result": 0, "data": {}})");
  };
  root->HUD->Initialize();
  root->HUD->SetGameUIPlayMod();
  root->HUD->ActivateStageContent(true);
  DrawingSystem::Current()->SetResting(true);
  StageManager& stage = *Template::Find("Scene/Stage")->Make<StageManager>();
  stage.StartStage(false);
  RunningGame::Run(3);

  constexpr std::size_t FirstUnreached = 5;
  const auto& sections = stage.SelectedMap->StageSection;
  for (std::size_t i = FirstUnreached; i < sections.size() && !withLaterSections; ++i) {
    for (const Ref<Player>& enemy : sections[i]->EnemyList) enemy->Retire();
    sections[i]->object->Hide();
  }
  // The first picture after a loading screen may take its time.
  for (int i = 0; i < 60; ++i) Bench::DrawnFrame();
  std::vector<double> times(Frames);
  for (double& time : times) time = Bench::DrawnFrame();
  return times;
}

BENCH(Stage) {
  const std::vector<double> whole = PlayStage(true), half = PlayStage(false);
  const double median = Bench::Percentile(whole, 0.5);
  Bench::Within("a frame of a stage with ten sections, posed and turned into vertices", median, 0.36);
  // Each longer one is a hitch, however rare.
  Bench::Within("its longest frame", std::ranges::max(whole), 3);
  Bench::Compare("the same frame, against one without the last five sections", median, Bench::Percentile(half, 0.5),
                 1.7);
}

}  // namespace

}  // namespace kestrune
