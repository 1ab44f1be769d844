#include <algorithm>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/StorePopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

// The press with the frame that shows its result.
double SecondsToOpen(const std::function<void()>& press) {
  const double start = Bench::ThreadSeconds();
  press();
  const double pressed = Bench::ThreadSeconds() - start;
  return pressed + Bench::DrawnFrame();
}

double SlowestTab(const std::function<void()>& open, const std::vector<Ref<Button>>& tabs) {
  double slowest = SecondsToOpen(open);
  for (const Ref<Button>& tab : tabs) slowest = std::max(slowest, SecondsToOpen([&tab] { tab->Press(); }));
  return slowest;
}

}  // namespace

BENCH(Shop) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  root->InApp->InitializePurchasing();
  root->UserData->Tutorial = Tutorial::EquipmentSlot;
  AllWindows::Make();
  while (!AllWindows::AreMade()) Bench::DrawnFrame();
  ContentUI& ui = ContentUI::Instance();
  const auto tick = [&root] {
    ++root->TimeManager->NowTime;
    root->TimeManager->OnChangeTime();
    World::Get().Step(1 / 60.0f);
  };
  RunningGame::Run(1);
  const double before = Bench::Allocations(tick);

  ui.object->Show();
  Bench::Within("the slowest first opening of a shop tab",
                SlowestTab([&ui] { ui.ActivateStore({}); }, ui.StorePopup->CategoryBtn), 10);
  ui.StorePopup->Dismiss();
  Bench::Within("the slowest first opening of a pass",
                SlowestTab([&ui] { ui.ActivatePassContent(); }, ui.PassContentPopup->PassButtons), 5.6);
  ui.ActivateOfflinePopup();
  ui.ActivateMemberShip();
  ui.ActivateFirstBuyPopup(0, 53);
  RunningGame::Run(1);
  ui.CloseAllContent();
  RunningGame::Run(1);
  Bench::Count("allocations in a tick of the clock with the shop's windows closed again, against before their opening",
               Bench::Allocations(tick), before, 1);
}

}  // namespace kestrune
