// The roulette and the spend event.
#include "game/data/GameData.h"
#include "game/data/records/ConsumeLegendShopData.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/ConsumeEventRankPopup.h"
#include "game/quests/events/ConsumeEventSteps.h"
#include "game/quests/events/ConsumeLegendShopItem.h"
#include "game/quests/events/RouletteGauge.h"
#include "game/quests/events/RoulettePackagePopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/quests/events/RouletteQuestPopup.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

Routine PlayRoulette(Hand& hand) {
  constexpr int MostPresses = 5;
  co_await hand.Tap(Hud().RouletteButton);
  const RoulettePopup& window = *Windows().RoulettePopup;
  if (Sees(window.PackageDot)) {
    co_await hand.Tap(window.PackageBtn);
    co_await TakeRubies(hand, window.PackagePopup->RubyButton, User().RPackFree);
    co_await hand.Tap(window.PackagePopup->CloseBtn);
  }
  if (Sees(window.MissionNotice)) {
    co_await hand.Tap(window.MissionBtn);
    co_await ClaimQuests(hand, "roulette missions", window.QuestPopup->QuestItems);
    co_await hand.Tap(window.QuestPopup->CloseBtn);
  }
  for (int presses = 0; presses < MostPresses && User().RouletteCoin > 0; ++presses) {
    co_await hand.Tap(window.PlayBtn);
    co_await hand.Claim("roulette", window.SkipBtn);
  }
  co_await ClaimGauge(hand, "roulette gauge", window.Gauge->GaugeRewardBtn, window.Gauge->GetRewardNotice);
}

Routine PlaySpendEvent(Hand& hand) {
  co_await hand.Tap(Hud().ConsumeEventButton);
  const ConsumeEventPopup& window = *Windows().ConsumeEventPopup;
  co_await TakeRubies(hand, window.RubyButton, User().ConsumeFree);
  for (std::size_t step = 0; step < window.Steps->StepButton.size(); ++step) {
    co_await ClaimQuests(hand, "spend event", window.Steps->Items);
    if (!Sees(window.Steps->StepDot)) break;
    co_await hand.Claim("spend event", window.Steps->StepRewardBtn);
  }
  // The last of the treasures that the coins pay for: cards come after the dragon, which can be had only once.
  int wanted = -1;
  for (const ConsumeLegendShopData& row : Root::Instance()->GameData->TableDataDic<ConsumeLegendShopData>())
    if (row.PriceVal <= User().EventCoin) wanted = row.ID;
  if (wanted >= 0) {
    co_await hand.Tap(window.CategoryBtn.at(ConsumeEventPopup::LegendTab));
    co_await hand.Use("event shop", window.LegendItemList.at(wanted)->BuyBtn, Changes(User().EventCoin));
  }
  if (User().ConsumeRankFree > 0) co_return;
  co_await hand.Tap(window.RankButton);
  co_await TakeRubies(hand, window.RankPopup->RubyButton, User().ConsumeRankFree);
}

}  // namespace kestrune::autoplay
