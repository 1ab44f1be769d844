#include <malloc.h>

#include <algorithm>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/BootedGame.h"
#include "harness/RunningGame.h"
#include "server/TestControl.h"

namespace kestrune {

namespace {

constexpr int Batch = SummonWindow::Price3;

int& Tickets() {
  return Root::Instance()->UserData->SkillTicket;
}

// Batches of thirty skills, skipped and repeated, for a player who owns every skill: no card stops the show.
void StartRepeatSummon() {
  const CardCollection skills(CardKind::Skill);
  for (const CardRow& row : skills.Rows()) skills.Grant(row.ID);
  Tickets() = 1000 * Batch;
  ContentUI& ui = ContentUI::Instance();
  ui.object->Show();
  ui.ActivateSummonPopup();
  ui.SummonPopup->CategoryBtn.at(SummonCategory::Skill)->Press();
  ui.SummonPopup->SkipAnimToggle->SetOn(true);
  ui.SummonPopup->BuyCompletelyToggle->SetOn(true);
  ui.SummonPopup->SummonButtons.at(2)->Press();
}

// Gives the seconds of the longest frame.
double RunBatches(int batches) {
  const int end = Tickets() - batches * Batch;
  double longest = 0;
  for (int frames = 0; Tickets() > end; ++frames) {
    if (frames > batches * 120) throw std::runtime_error("the repeat summon has stopped");
    longest = std::max(longest, Bench::DrawnFrame());
  }
  return longest;
}

// Accepts every call and, unlike the scripted transport, keeps none.
class ForgetfulTransport : public HttpTransport {
  std::shared_ptr<const HttpReply> Send(HttpCall call) override {
    return std::make_shared<HttpReply>(SendAndWait(std::move(call)));
  }
  HttpReply SendAndWait(HttpCall) override { return HttpReply::Make(200, R"({"result": 0, "data": {}})"); }
  void Pump() override {}
};

BENCH(SummonInBattle) {
  constexpr int Batches = 30, LongestReplyFrames = 200;
  BootedGame game({.testControl = true});
  World world;
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  BootedGame::Start(LongestReplyFrames);
  if (!BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }, 120))
    throw std::runtime_error("the game did not start");
  StartRepeatSummon();
  RunBatches(3);
  game.Server.Control().TakeRequests();

  Bench::Within("the longest frame of a repeat summon of 30 during a battle", RunBatches(Batches), 5);
  const auto uploads = std::ranges::count_if(game.Server.Control().TakeRequests(), [](const ServerRequest& request) {
    return request.path.ends_with("/update/savedata");
  });
  Bench::Count("uploads of a repeat summon on a slow line, against its batches", double(uploads), Batches, 0.75);
}

BENCH(SummonMemory) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  root->HUD->AllContent->Show();
  AllWindows::Make();
  while (!AllWindows::AreMade()) world.Step(1 / 60.0f);
  root->HttpRequest->Transport = std::make_unique<ForgetfulTransport>();
  StartRepeatSummon();
  RunBatches(100);
  const double before = double(mallinfo2().uordblks);
  RunBatches(500);
  Bench::Count("bytes in use after 500 more batches of a repeat summon, against before", double(mallinfo2().uordblks),
               before, 1.002);
}

}  // namespace

}  // namespace kestrune
