#include "game/arena/ranking/RankListView.h"

namespace kestrune {

REGISTER(RankListView);

void RankListView::Show(int count, std::function<void(ListViewItem&)> fillRow) {
  fill = std::move(fillRow);
  NoRank->SetShown(count == 0);
  SetElementCount(count);
  ScrollToFirst();
  UpdateElements();
}

}  // namespace kestrune
