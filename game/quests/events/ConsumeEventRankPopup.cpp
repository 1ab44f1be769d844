#include "game/quests/events/ConsumeEventRankPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/arena/ranking/RankPanel.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/ConsumeRankItem.h"
#include "game/quests/events/EventWidgets.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(ConsumeEventRankPopup);

namespace {

constexpr int KeptSeconds = 300, FreeRubies = 100;

ConsumeRankInfo& Ranks() {
  return Root::Instance()->Ranking->ConsumeRankInfo;
}

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

}  // namespace

void ConsumeEventRankPopup::Initialize(Ref<ConsumeEventPopup> window) {
  popup = window;
  Open();
  UpdateRank();
  CheckDailyFreeRuby();
}

void ConsumeEventRankPopup::BindButtons() {
  RewardBtn->OnClick.Add(this, [this] { popup->ActivateRankRewardPopup(); });
  RubyButton->OnClick.Add(this, &ConsumeEventRankPopup::TakeRubies);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &ConsumeEventRankPopup::CheckDailyFreeRuby);
}

void ConsumeEventRankPopup::UpdateRank() {
  // Each login begins with empty lists, but this page may be left over from the last one.
  if (!Ranks().MyRankData()) {
    Ranks().SetMyInitialRank();
    UpdateRankItems();
    ShouldUpdateRank = true;
  }
  if (ShouldUpdateRank || Now() - lastRankUpTime > KeptSeconds)
    UpdateRecentRank();
  else
    UpdateRankItems();
}

void ConsumeEventRankPopup::UpdateRecentRank() {
  ShouldUpdateRank = false;
  // Without an answer the next opening asks again.
  lastRankUpTime = 0;
  // Whether nobody is ranked is known only when the answer has come.
  Panel->RankView->NoRank->Hide();
  const auto onLoad = [page = Ref<ConsumeEventRankPopup>(this)] {
    if (!page) return;
    page->lastRankUpTime = Now();
    if (page->object->IsShownInTree()) page->UpdateRankItems();
  };
  const auto take = [onLoad](const Json& rankers, const Json&, int myRank, std::int64_t myScore, int myLeague) {
    Ranks().LoadRank(rankers, myRank, myScore, myLeague, onLoad);
  };
  Root::Instance()->HttpRequest->GetTopRankers("consume", take, true);
}

void ConsumeEventRankPopup::UpdateRankItems() {
  Panel->Show<ConsumeRankItem>(Ranks().ConsumeRankDatas(), *Ranks().MyRankData());
}

void ConsumeEventRankPopup::CheckDailyFreeRuby() {
  OfferFreeRubies(*RubyButton, Root::Instance()->UserData->ConsumeRankFree);
}

void ConsumeEventRankPopup::TakeRubies() {
  ClaimFreeRubies(Root::Instance()->UserData->ConsumeRankFree, Contents::CONSUME_RANK_RUBY, FreeRubies);
  CheckDailyFreeRuby();
  popup->CheckRankDailyFreeRuby();
  CheckNotices({Notice::ConsumeEventQuest});
}

void ConsumeEventRankPopup::Close() {
  popup->ShowPage(ConsumeEventPopup::MainPage);
}

}  // namespace kestrune
