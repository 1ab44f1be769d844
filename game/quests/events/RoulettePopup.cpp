/*
 * Runs the roulette window: a press on play pays for up to ten rolls, settles them, and then
 * animates them. PressPlay keeps the outcome in `rolls`; RouletteRoutine and SkipRoutine both read
 * it and end in EndRoll, so skipping changes what is shown but not what is won. While isPlaying is
 * set, a second play, closing and the restart for a new event are all held back. ShowPosition
 * clears it and brings the board and gauge to rest.
 */
#include "game/quests/events/RoulettePopup.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/net/RemoteData.h"
#include "game/quests/events/RouletteGauge.h"
#include "game/quests/events/RoulettePackagePopup.h"
#include "game/quests/events/RouletteQuestPopup.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RoulettePopup);

namespace {

constexpr int RollText = 90908;
constexpr int MostRolls = 10;

UserData& User() {
  return *Root::Instance()->UserData;
}

std::int64_t EventEnd() {
  return TimeManager::ConvertKoreanDateToUnix(Root::Instance()->RemoteData->RouletteEventEndTime);
}

void PlayRewardSound() {
  SFXManager::Instance()->PlaySFX("RouletteReward", 1.5f, true);
}

}  // namespace

void RoulettePopup::Initilalize(Ref<ContentUI> content) {
  contentUI = content;
  // Kept so that OnFrame can tell when the player's state has moved on to another event.
  shownStartDate = User().RouletteStartDate;
  // A roll still running from an earlier opening would end in EndRoll and open its reward window
  // over the fresh state.
  StopRoutine(rouletteRoutine);
  Board->DressPiece();
  Gauge->UpdateGaugeReward();
  ShowPosition();
  CheckMissionNotice();
  CheckDailyFree();
  // Fills the coin labels now; afterwards OnChangeRouletteCoin calls the same method.
  ChangeCoin(User().RouletteCoin);
  for (Object* page : {PackagePopup->object, QuestPopup->object, RouletteTip->object}) page->Hide();
  EventTimer->Run(EventEnd);
  BindUIEventListener();
}

void RoulettePopup::BindButtons() {
  PlayBtn->OnClick.Add(this, &RoulettePopup::PressPlay);
  SkipBtn->OnClick.Add(this, &RoulettePopup::PressSkip);
  RoultteTipBtn->OnClick.Add(this, [this] { RouletteTip->Open(); });
  MissionBtn->OnClick.Add(this, [this] { QuestPopup->Initialize(this); });
  PackageBtn->OnClick.Add(this, [this] { PackagePopup->Initialize(this); });
  Root::Instance()->OnChangeRouletteCoin.Add(this, &RoulettePopup::ChangeCoin);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &RoulettePopup::CheckDailyFree);
}

void RoulettePopup::OnFrame() {
  // Does nothing before the first Initilalize, which sets contentUI. A change of event during a
  // roll waits until isPlaying is cleared. Initilalize stores the new date, so the two dates agree
  // again afterwards.
  if (contentUI && !isPlaying && shownStartDate != User().RouletteStartDate) Initilalize(contentUI);
}

void RoulettePopup::ChangeCoin(int coin) {
  // The labels do not go below one roll: with 0 coins they show x1 beside a gray button, with 7
  // coins x7, and with 25 coins x10.
  const int count = std::clamp(coin, 1, MostRolls);
  Coin->SetText(NumberText(coin));
  SetButtonSprite(*PlayBtn, coin > 0 ? GreenButton : GrayButton);
  PlayCountText->SetText(Localized(RollText, count));
  PlayCoinText->SetText(FormatText("x{0}", count));
  PlayDot->SetShown(coin > 0);
  CheckNotices({Notice::Roulette});
}

void RoulettePopup::CheckDailyFree() {
  PackageDot->SetShown(User().RPackFree < 1);
}

void RoulettePopup::CheckMissionNotice() {
  MissionNotice->SetShown(RouletteQuestPopup::HasFinishedQuest());
}

void RoulettePopup::PressPlay() {
  if (isPlaying) return;
  // Unlike the label's count, this one may be 0, which the next line turns away. With 25 coins it
  // is 10.
  const int count = std::min(User().RouletteCoin, MostRolls);
  if (count < 1) return Toast(Texts::NoCoins);
  // Payment comes first: if it is refused, nothing is counted, settled or shown.
  if (!Root::Instance()->AddRouletteCoin(-count, Contents::ROULETTE)) return;
  // The sum is formed in 64 bits, so a count near the limit of an int does not overflow in the
  // addition; ToInt then narrows it.
  SaveManager::SetValue(User().RoulettePlayCount, ToInt(std::int64_t(User().RoulettePlayCount) + count),
                        UserData::DataType::RouletteQuest);
  rolls = RouletteRolls::Settle(count);
  rouletteRoutine = StartRoutine(RouletteRoutine());
}

Routine RoulettePopup::RouletteRoutine() {
  isPlaying = true;
  SkipBtn->object->Show();
  co_await Board->Play(rolls);
  PlayRewardSound();
  EndRoll();
}

void RoulettePopup::PressSkip() {
  if (!isPlaying) return;
  // The animation has to stop before the other routine starts. Both end in EndRoll, so the rewards
  // would otherwise be shown twice.
  StopRoutine(rouletteRoutine);
  rouletteRoutine = StartRoutine(SkipRoutine());
}

Routine RoulettePopup::SkipRoutine() {
  // Hidden at once, because isPlaying stays true during the wait below and another press would
  // start that wait again.
  SkipBtn->object->Hide();
  Board->MarkLandings(rolls);
  PlayRewardSound();
  // A guide may have stopped the game's time, and waits for this window to close.
  co_await RealSeconds{0.5f};
  EndRoll();
}

void RoulettePopup::EndRoll() {
  // Comes before the reward window, so that isPlaying is already false and the board at rest when
  // the rewards appear.
  ShowPosition();
  RewardWindow& window = *Root::Instance()->HUD->RewardWindow;
  window.object->Show();
  window.InitializeItemList(rolls.itemDatas, true);
}

// The board and the gauge at rest, as the player's state has them.
void RoulettePopup::ShowPosition() {
  isPlaying = false;
  SkipBtn->object->Hide();
  Board->InitRoulette();
  Gauge->SetRouletteProgress();
  Gauge->CheckHasGetGaugeReward();
}

void RoulettePopup::Close() {
  if (!isPlaying) contentUI->DeactivateRoulettePopup();
}

}  // namespace kestrune
