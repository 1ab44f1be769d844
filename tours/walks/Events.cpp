#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/ConsumeEventRankPopup.h"
#include "game/quests/events/RoulettePackagePopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/quests/events/RouletteQuestPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/EventClock.h"
#include "tours/TapAndLook.h"

namespace kestrune {

WALK(EventsRoulette) {
  BootedGame game;
  SetEventClock(game.Server, 3600);
  co_await game.Play("ready-month");
  Root& root = *Root::Instance();
  root.AddRouletteCoin(14, Contents::NONE);
  root.AddRouletteQuestProgress(RouletteQuestType::OpenBox, 50);
  root.HUD->RouletteButton->Press();
  co_await RealSeconds{0.5f};
  tour.Picture("board");
  RoulettePopup& roulette = *ContentUI::Instance().RoulettePopup;
  co_await TapAndLook(tour, roulette.MissionBtn, "missions");
  roulette.QuestPopup->CloseBtn->Press();
  co_await TapAndLook(tour, roulette.PackageBtn, "packages");
  roulette.PackagePopup->CloseBtn->Press();
  co_await TapAndLook(tour, roulette.RoultteTipBtn, "help");
  roulette.RouletteTip->CloseBtn->Press();
  co_await TapAndLook(tour, roulette.PlayBtn, "rolling", 1.95f);
  co_await TapAndLook(tour, roulette.SkipBtn, "skipped", 0.2f);
  co_await RealSeconds{3};
  tour.Picture("paid");
  root.HUD->RewardWindow->CloseBtn->Press();
  co_await RealSeconds{1.5f};
  tour.Picture("gauge");
}

WALK(EventsSpend) {
  BootedGame game;
  SetEventClock(game.Server, 3600);
  co_await game.Play("ready-month");
  Root& root = *Root::Instance();
  root.AddEventQuestProgress(root.RemoteData->ConsumeEvent(), 45);
  root.HUD->ConsumeEventButton->Press();
  co_await RealSeconds{0.5f};
  tour.Picture("quests");
  ConsumeEventPopup& event = *ContentUI::Instance().ConsumeEventPopup;
  co_await TapAndLook(tour, event.CategoryBtn[ConsumeEventPopup::PackageTab], "packages");
  co_await TapAndLook(tour, event.CategoryBtn[ConsumeEventPopup::LegendTab], "legend shop");
  co_await TapAndLook(tour, event.RankButton, "ranks", 2.5f);
  co_await TapAndLook(tour, event.RankPopup->RewardBtn, "rank rewards");
}

}  // namespace kestrune
