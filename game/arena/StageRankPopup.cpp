#include "game/arena/StageRankPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/arena/StageRankItem.h"
#include "game/arena/ranking/RankPanel.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StageRankPopup);

namespace {

constexpr int StageTitleText = 66000, KillTitleText = 66004;
constexpr int KeptSeconds = 300;

}  // namespace

void StageRankPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BindUIEventListener();
  ShowTab(StageTab);
}

void StageRankPopup::BindButtons() {
  StageRankBtn->OnClick.Add(this, [this] { ShowTab(StageTab); });
  KillRankBtn->OnClick.Add(this, [this] { ShowTab(KillTab); });
  RubyButton->OnClick.Add(this, &StageRankPopup::TakeRuby);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &StageRankPopup::CheckRuby);
}

void StageRankPopup::ShowTab(Tab chosen) {
  tab = chosen;
  StageRankPanel->object->Hide();
  KillRankPanel->object->Hide();
  SelectTab({StageRankBtn, KillRankBtn}, tab);
  Title->SetText(LocalizedText(tab == StageTab ? StageTitleText : KillTitleText));
  CheckRuby();

  const bool isOutdated = std::exchange(tab == StageTab ? ShouldUpdateStageRank : ShouldUpdateKillRank, false);
  const Root& root = *Root::Instance();
  // ShowList needs the player's own place, which is missing until the list has been loaded once after a login.
  const bool isKnown =
      tab == StageTab ? bool(root.Ranking->StageRankInfo.MyRankData()) : bool(root.Ranking->KillRankInfo.MyRankData());
  const bool isFresh = isKnown && root.TimeManager->NowTime - lastUpTime[tab] <= KeptSeconds;
  isFresh && !isOutdated ? ShowList() : Fetch(tab);
}

void StageRankPopup::Fetch(Tab fetched) {
  const auto take = [self = Ref<StageRankPopup>(this), fetched](const Json& list, const Json&, int rank,
                                                                std::int64_t score, int) {
    const Root& root = *Root::Instance();
    if (fetched == StageTab)
      root.Ranking->StageRankInfo.LoadRank(list, rank, score);
    else
      root.Ranking->KillRankInfo.LoadRank(list, rank, score);
    if (!self) return;
    self->lastUpTime[fetched] = root.TimeManager->NowTime;
    if (self->tab == fetched) self->ShowList();
  };
  Root::Instance()->HttpRequest->GetTopRankers(fetched == StageTab ? "stage" : "battlepower", take, true);
}

void StageRankPopup::ShowList() {
  const Ranking& lists = *Root::Instance()->Ranking;
  if (tab == StageTab)
    StageRankPanel->Show<StageRankItem>(lists.StageRankInfo.StageRankDatas(), *lists.StageRankInfo.MyRankData());
  else
    KillRankPanel->Show<KillRankItem>(lists.KillRankInfo.KillRankDatas(), *lists.KillRankInfo.MyRankData());
}

int& StageRankPopup::RubiesTaken() const {
  UserData& user = *Root::Instance()->UserData;
  return tab == StageTab ? user.SRankFree : user.KRankFree;
}

void StageRankPopup::CheckRuby() {
  const UserData& user = *Root::Instance()->UserData;
  StageRankRubyDot->SetShown(user.SRankFree < 1);
  KillRankRubyDot->SetShown(user.KRankFree < 1);
  RubyButton->object->SetShown(RubiesTaken() < 1);
}

void StageRankPopup::TakeRuby() {
  ClaimFreeRubies(RubiesTaken(), Contents::STATE_RANK_RUBY);
  CheckNotices({Notice::StageRankRuby});
  CheckRuby();
}

void StageRankPopup::Close() {
  contentUI->DeactivateStageRankPopup();
}

}  // namespace kestrune
