#include "game/arena/PVPRewardPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/RankRewardData.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PVPDailyRankRewardItem);
REGISTER(PVPWeeklyRankRewardItem);
REGISTER(PVPRewardPopup);

namespace {

constexpr int BandsWithMedal = 3;

template <class Row>
std::vector<const Row*> RowsById() {
  std::vector<const Row*> rows;
  const TableView<Row> table = Root::Instance()->GameData->TableDataDic<Row>();
  for (int id = 0; id < table.size(); ++id)
    if (const Row* row = table.Find(id)) rows.push_back(row);
  return rows;
}

}  // namespace

void PVPRewardPopup::Initialize() {
  Open();
  ShowDaily();
}

void PVPRewardPopup::BindButtons() {
  DailyBtn->OnClick.Add(this, &PVPRewardPopup::ShowDaily);
  WeeklyBtn->OnClick.Add(this, &PVPRewardPopup::ShowWeekly);
}

void PVPRewardPopup::ShowTab(bool daily) {
  SelectTab({DailyBtn, WeeklyBtn}, daily ? 0 : 1);
  DailyRewardContent->SetShown(daily);
  WeeklyRewardContent->SetShown(!daily);
  (daily ? DailyScroll : WeeklyScroll)->SetVerticalPosition(1);
}

void PVPRewardPopup::ShowDaily() {
  ShowTab(true);
  const int league = ArenaRanks().myData->MyLeague;
  MyLeague->SetTitle(league);
  auto bands = RowsById<PVPDailyRewardData>();
  std::erase_if(bands, [league](const PVPDailyRewardData* band) { return band->LeagueID != league; });
  const auto items =
      ShowEntries<PVPDailyRankRewardItem>(*DailyScroll->Content->object, *DailyRewardItemTemplate, bands.size());
  for (int i = 0; i < int(bands.size()); ++i) {
    items[i]->Initialize(*bands[i]);
    i < BandsWithMedal ? items[i]->Badge->SetRank(i + 1) : items[i]->Badge->SetText(bands[i]->RankArea);
  }
}

void PVPRewardPopup::ShowWeekly() {
  ShowTab(false);
  const auto leagues = RowsById<PVPWeeklyRewardData>();
  const auto items =
      ShowEntries<PVPWeeklyRankRewardItem>(*WeeklyScroll->Content->object, *WeeklyRewardItemTemplate, leagues.size());
  for (std::size_t i = 0; i < leagues.size(); ++i) {
    items[i]->Initialize(*leagues[i]);
    items[i]->League->SetTitle(leagues[i]->LeagueID);
  }
}

}  // namespace kestrune
