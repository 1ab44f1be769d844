#include "game/arena/PVPRankPopup.h"

#include "engine/ui/Button.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PVPRankPopup);

void PVPRankPopup::Initialize() {
  Open();
  InitRank();
}

void PVPRankPopup::BindButtons() {
  RankBtn->OnClick.Add(this, &PVPRankPopup::InitRank);
  LeagueBtn->OnClick.Add(this, &PVPRankPopup::InitTopRankersPerLeague);
}

void PVPRankPopup::InitRank() {
  SelectTab({RankBtn, LeagueBtn}, 0);
  LeagueGroup->Hide();
  RankGroup->Show(ArenaRanks().playerDatas, *ArenaRanks().myData);
  MyLeague->SetTitle(ArenaRanks().myData->MyLeague);
}

void PVPRankPopup::InitTopRankersPerLeague() {
  SelectTab({RankBtn, LeagueBtn}, 1);
  RankGroup->object->Hide();
  LeagueGroup->Show();
  perLeagueScroll->SetVerticalPosition(1);
  for (const Ref<Object>& item : std::exchange(LeagueItems, {})) item->Destroy();

  const auto add = [this](const Ref<Template>& source) {
    return LeagueItems.emplace_back(source->Make(perLeagueScroll->Content->object));
  };
  const auto& leagues = ArenaRanks().TopRankersPerLeagueDatas;
  for (auto league = leagues.rbegin(); league != leagues.rend(); ++league) {
    if (!league->second.empty()) add(LeagueTitleObj)->Get<PVPLeagueTitle>()->SetTitle(league->first);
    for (const Held<PVPPlayerData>& player : league->second)
      add(LeagueRankItemObj)->Get<PVPLeagueRankItem>()->Initialize(*player);
  }
  NoLeague->SetShown(LeagueItems.empty());
}

}  // namespace kestrune
