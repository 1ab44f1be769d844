#include "game/arena/PVPBattleListPopup.h"

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/net/requests/Profile.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PVPBattleListPopup);

namespace {

constexpr std::size_t MostRows = 5;
constexpr int SecondsBetweenSearches = 10;
// Seconds until fights are allowed without the opponents' details.
constexpr float LongestDetailsWait = 12;

using Opponents = RankRows<PVPPlayerData>;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

const UserData& User() {
  return *Root::Instance()->UserData;
}

bool IsMe(const Held<PVPPlayerData>& opponent) {
  return opponent->Nickname == ArenaRanks().myData->Nickname;
}

bool MayBeFought(const Held<PVPPlayerData>& opponent) {
  return User().CanPVPBattle(opponent->AccountID);
}

Opponents PickAtRandom(Opponents opponents) {
  while (opponents.size() > MostRows) opponents.erase(opponents.begin() + Random::Range(0, int(opponents.size())));
  std::ranges::sort(opponents, {}, [](const Held<PVPPlayerData>& opponent) { return opponent->Rank; });
  return opponents;
}

}  // namespace

void PVPBattleListPopup::Initialize() {
  Open();
  scrollRect->SetVerticalPosition(1);
  MyRankItem->Initialize(*ArenaRanks().myData);
  MyLeague->SetTitle(ArenaRanks().myData->MyLeague);
  ChangeTicket(User().PVPTicket);
  // The former rows would offer the opponent of the last battle again.
  ShowRows({});
  SetEnemies();
  countdown = StartRoutine(CheckLastSearchTime());
}

void PVPBattleListPopup::BindButtons() {
  SerchAgainBtn->OnClick.Add(this, &PVPBattleListPopup::SearchAgain);
  Root::Instance()->OnChangePVPTicket.Add(this, &PVPBattleListPopup::ChangeTicket);
}

void PVPBattleListPopup::ChangeTicket(int tickets) {
  PVPTicket->SetText(FormatText("{0}/5", tickets));
}

void PVPBattleListPopup::SearchAgain() {
  if (lastSearchTime >= Now()) return;
  lastSearchTime = Now() + SecondsBetweenSearches;
  StartRoutine(SetEnemiesAfterTime());
}

Routine PVPBattleListPopup::SetEnemiesAfterTime() {
  ShowRows({});
  StopRoutine(countdown);
  countdown = StartRoutine(CheckLastSearchTime());
  co_await RealSeconds{0.2f};
  SetEnemies();
}

Routine PVPBattleListPopup::CheckLastSearchTime() {
  for (std::int64_t left = lastSearchTime - Now();; --left) {
    SerchText->SetShown(left < 1);
    SearchTimer->object->SetShown(left >= 1);
    if (left < 1) co_return;
    SearchTimer->SetText(NumberText(left));
    co_await RealSeconds{1};
  }
}

void PVPBattleListPopup::SetEnemies() {
  const Root& root = *Root::Instance();
  if (!root.serverData) return TakeEnemies({});
  root.HttpRequest->GetEnemies("herowar",
                               [self = Ref<PVPBattleListPopup>(this), asked = ++search](const Json& entries) {
                                 if (self && self->search == asked && self->object->IsShownInTree())
                                   self->TakeEnemies(entries);
                               });
}

void PVPBattleListPopup::TakeEnemies(const Json& entries) {
  Opponents enemyDatas;
  for (const Json& entry : entries.Items()) {
    const auto opponent = Held<PVPPlayerData>::Make();
    if (!opponent->Read(entry)) continue;
    opponent->Rank = ShownRank(opponent->Rank);
    enemyDatas.push_back(opponent);
  }
  Opponents rows = PickAtRandom(enemyDatas);
  std::erase_if(rows, IsMe);
  // On a server with few players, all of them may have been fought within the half hour.
  if (std::ranges::none_of(rows, MayBeFought))
    for (const Held<PVPPlayerData>& dummy : ArenaRanks().DummyPlayerDatas)
      if (rows.size() < MostRows) rows.push_back(dummy);
  ShowRows(rows);
  if (enemyDatas.empty()) return;

  detailsWait = StartRoutine(AllowBattlesWithoutDetails());
  const auto complete = [enemyDatas](const Profile& profile) {
    for (const Held<PVPPlayerData>& opponent : enemyDatas)
      if (opponent->AccountNumber() == profile.AccountID) opponent->ReadProfile(profile);
  };
  LoadProfiles(AccountNumbers(enemyDatas), complete, [self = Ref<PVPBattleListPopup>(this), asked = search] {
    if (self && self->search == asked) self->AllowBattles();
  });
}

void PVPBattleListPopup::ShowRows(Opponents opponents) {
  StopRoutine(detailsWait);
  std::erase_if(opponents, IsMe);
  EnemyItems = ShowEntries<PVPEnemyItem>(*scrollRect->Content->object, *EnemyItemObj, opponents.size());
  for (std::size_t i = 0; i < opponents.size(); ++i) EnemyItems[i]->Initialize(opponents[i]);
}

void PVPBattleListPopup::AllowBattles() {
  for (const Ref<PVPEnemyItem>& item : EnemyItems) item->AllowBattle();
}

Routine PVPBattleListPopup::AllowBattlesWithoutDetails() {
  co_await RealSeconds{LongestDetailsWait};
  AllowBattles();
}

}  // namespace kestrune
