// Rewards that only have to be collected.
#include "engine/ui/ListView.h"
#include "game/arena/StageRankPopup.h"
#include "game/battle/stage/FarmingPopup.h"
#include "game/net/requests/MailInfo.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/Quest.h"
#include "game/quests/TutorialQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/quests/lists/QuestList.h"
#include "game/quests/lists/QuestRow.h"
#include "game/quests/lists/TutorialQuestItem.h"
#include "game/quests/lists/WeeklyQuestDayBtn.h"
#include "game/rules/TimeManager.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/shop/tracks/TrackItem.h"
#include "game/shop/tracks/TrackPage.h"
#include "game/shop/tracks/TrackWindow.h"
#include "game/social/SideMenu.h"
#include "game/social/mail/MailPopup.h"
#include "game/state/StoredTime.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

// Up to a bound, in case a dot stays on.
constexpr int MostClaims = 12;

// Makes one claim for each tab that shows a dot, so further rewards in the same tab wait for
// another call. PassButtons, PassDot and PassList are matched by index, and at throws if one of
// the last two is shorter.
Routine ClaimTracks(Hand& hand, std::string content, Ref<TrackWindow> window) {
  for (std::size_t tab = 0; tab < window->PassButtons.size(); ++tab) {
    if (!Sees(window->PassDot.at(tab))) continue;
    co_await hand.Tap(window->PassButtons[tab]);
    Ref<Button> due;
    // The loop runs through all rows, but the test of due keeps the first match. If no row has a
    // dot, due stays empty and Claim throws.
    for (const Ref<ListViewItem>& row : window->PassList.at(tab)->PassScrollView->Items())
      if (const Ref<TrackItem> step = row->Get<TrackItem>(); !due && Sees(step->FreeItems.at(0)->Dot))
        due = step->GetBtn;
    co_await hand.Claim(content, due);
  }
}

}  // namespace

Routine ClaimQuests(Hand& hand, std::string content, Ref<QuestList> list) {
  for (int claims = 0; claims < MostClaims; ++claims) {
    // Searched anew after each claim, since the rows and their dots may have changed. The errand
    // stops at the first look without a dot, or after 12 claims.
    const auto due = std::ranges::find_if(list->Rows, [](const Ref<QuestRow>& row) { return Sees(row->RewardDot); });
    if (due == list->Rows.end()) break;
    co_await hand.Claim(content, (*due)->rewardButton);
  }
}

// Both vectors are copies, so the popup may change its own while a claim is awaited. They run in
// parallel: the dot at an index belongs to the button at the same index.
Routine ClaimGauge(Hand& hand, std::string content, std::vector<Ref<Button>> buttons, std::vector<Ref<Object>> dots) {
  for (std::size_t step = 0; step < buttons.size(); ++step)
    if (Sees(dots.at(step))) co_await hand.Claim(content, buttons[step]);
}

// Does nothing once the count has reached 1, so callers need not check before calling. The count
// is a reference and must outlive the routine.
Routine TakeRubies(Hand& hand, Ref<Button> button, const int& claimsToday) {
  if (claimsToday < 1) co_await hand.Claim("free rubies", button);
}

Routine TakeOfflineReward(Hand& hand) {
  // The window may already be open by itself, and then its button must not be tapped, as it could
  // lie underneath.
  if (!Sees(Windows().OfflinePopup)) co_await hand.Tap(Hud().OfflineButton);
  const OfflinePopup& window = *Windows().OfflinePopup;
  if (Sees(window.NoReward)) co_return;
  // More than two hours, that is 7200 seconds. After 7300 seconds with an OfflineAd left,
  // AdRewardBtn is taken; after exactly 7200, or with none left, it is RewardBtn. A question that
  // follows is agreed to by Use.
  const bool isLong = Root::Instance()->TimeManager->NowTime - ToSeconds(User().OfflineTime) > 2 * 3600;
  co_await hand.Claim("offline reward", isLong && User().OfflineAd > 0 ? window.AdRewardBtn : window.RewardBtn);
}

Routine TakeLoot(Hand& hand) {
  co_await hand.Tap(Hud().FarmingItemBtn);
  co_await hand.Claim("loot", Windows().FarmingPopup->GetButton);
}

Routine TakeMail(Hand& hand) {
  co_await hand.Tap(Hud().SideMenuButton);
  co_await hand.Tap(Windows().SideMenu->MailButton);
  co_await RealSeconds{0.5f};
  // An empty box is left alone: Claim waits for a reward window and would throw if none came.
  if (!Root::Instance()->Mail->MailDatas.empty()) co_await hand.Claim("mail", Hud().MailPopup->GetAllMailBtn);
}

Routine ClaimMainQuest(Hand& hand) {
  co_await hand.Claim("main quest", Hud().Quest->Button);
}

// Collects one reward at most, as it returns after the first item that can be claimed. The copy of
// the items keeps the loop valid if the popup rebuilds its list.
Routine ClaimTutorialQuests(Hand& hand) {
  co_await Open(hand, Hud().TutorialQuestButton, Windows().TutorialQuestPopup);
  for (const Ref<TutorialQuestItem>& item : std::vector(Windows().TutorialQuestPopup->Items))
    if (Sees(item) && item->CanGetReward()) co_return co_await hand.Claim("tutorial quests", item->rewardButton);
}

Routine ClaimDailyQuests(Hand& hand) {
  co_await hand.Tap(Hud().DailyQuestButton);
  const DailyQuestPopup& window = *Windows().DailyQuestPopup;
  // The quests go first, so the dots of the gauge are looked at only after those claims have taken
  // effect.
  co_await ClaimQuests(hand, "daily quests", window.DailyQuestItems);
  co_await ClaimGauge(hand, "daily points", window.DailyQuestPointRewardBtn, window.DailyQuestPointRewardDot);
}

Routine ClaimWeeklyQuests(Hand& hand) {
  co_await hand.Tap(Hud().WeeklyQuestButton);
  const WeeklyQuestPopup& window = *Windows().WeeklyQuestPopup;
  for (const Ref<WeeklyQuestDayBtn>& day : window.QuestDayButtons) {
    if (!Sees(day->Dot)) continue;
    // QuestItems is one list for the whole window, so the day has to be chosen before its quests
    // are claimed.
    co_await hand.Tap(day->Button);
    co_await ClaimQuests(hand, "seven-day quests", window.QuestItems);
  }
  if (Sees(window.CustomBtnDot)) co_await hand.Claim("quest costume", window.CustomRewardBtn);
}

Routine ClaimChapters(Hand& hand) {
  co_await Open(hand, Hud().NewMapQuestButton, Windows().NewMapQuestPopup);
  const Ref<NewMapQuestPopup> window = Windows().NewMapQuestPopup;
  // Unlike the claims below, this one goes by the count in the player's state and not by a dot.
  co_await TakeRubies(hand, window->RubyButton, User().NewMapFree);
  co_await ClaimQuests(hand, "chapters", window->QuestItems);
  if (Sees(window->CustomBtnDot)) co_await hand.Claim("quest costume", window->CustomBtn);
}

Routine ClaimPasses(Hand& hand) {
  co_await hand.Tap(Hud().PassBtn);
  co_await ClaimTracks(hand, "passes", Windows().PassContentPopup);
}

Routine ClaimFunds(Hand& hand) {
  co_await hand.Tap(Hud().FundBtn);
  co_await ClaimTracks(hand, "funds", Windows().FundContentPopup);
}

// Goes through the offers one after another and opens only those whose button has a dot. A window
// is closed again before the next offer, whose button lies on the main screen.
Routine TakeFreeRubies(Hand& hand) {
  const ContentUI& windows = Windows();
  if (HasDot(Hud().StageRankBtn)) {
    co_await Open(hand, Hud().StageRankBtn, windows.StageRankPopup);
    co_await TakeRubies(hand, windows.StageRankPopup->RubyButton, User().SRankFree);
    // The same RubyButton serves both rankings, each with a count of its own, so the other ranking
    // must be opened before the second claim.
    co_await hand.Tap(windows.StageRankPopup->KillRankBtn);
    co_await TakeRubies(hand, windows.StageRankPopup->RubyButton, User().KRankFree);
    co_await hand.Tap(windows.StageRankPopup->CloseBtn);
  }
  if (HasDot(Hud().FirstBuyCharBtn)) co_await TakeOfferRubies(hand, Hud().FirstBuyCharBtn, User().FirstCharFree);
  if (HasDot(Hud().TotalSpendBtn)) {
    co_await Open(hand, Hud().TotalSpendBtn, windows.TotalSpendPopup);
    co_await TakeRubies(hand, windows.TotalSpendPopup->RubyButton, User().TotalSpendFree);
  }
}

Routine TakeOfferRubies(Hand& hand, Ref<Button> offer, const int& claimsToday) {
  // Checked before the window is opened, so an offer already used today costs no taps. TakeRubies
  // reads the same live count again.
  if (!Sees(offer) || claimsToday > 0) co_return;
  co_await hand.Tap(offer);
  co_await TakeRubies(hand, Windows().FirstBuyPopup->RubyButton, claimsToday);
  co_await hand.Tap(Windows().FirstBuyPopup->CloseBtn);
}

}  // namespace kestrune::autoplay
