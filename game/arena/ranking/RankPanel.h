#pragma once

#include "game/arena/ranking/RankListView.h"
#include "game/modes/TopRank.h"

namespace kestrune {

// A whole ranking, on the block "Ranks/Panel": the three best, the list, and the player's own row.
class RankPanel : public Component {
  CONTENT(RankPanel);

 public:
  FIELD(std::vector<Ref<TopRank>>, TopRankers);
  FIELD(Ref<RankListView>, RankView);
  FIELD(Ref<RankRow>, MyRankItem);

  // `Item` is the class on the rows' template.
  template <class Item = RankRow, class Row>
  void Show(const RankRows<Row>& rows, const Row& me) {
    object->Show();
    RankView->InitItemView<Item>(rows);
    MyRankItem->object->template Get<Item>()->Initialize(me);
    ShowTopRanks(TopRankers, rows);
  }
};

}  // namespace kestrune
