#pragma once

#include <functional>

#include "game/arena/ranking/RankRow.h"
#include "game/net/requests/RankList.h"

namespace kestrune {

// A rank list of any length, on the block "Ranks/List". Only the rows in sight exist.
class RankListView : public ListView {
  CONTENT(RankListView);

 public:
  // Shown for an empty list.
  FIELD(Ref<Object>, NoRank);

  // Shows the list from its top. `Item` is the class on the rows' template.
  template <class Item = RankRow, class Row>
  void InitItemView(RankRows<Row> rows) {
    const int count = int(rows.size());
    Show(count,
         [rows = std::move(rows)](ListViewItem& item) { item.object->Get<Item>()->Initialize(*rows.at(item.Index)); });
  }
  void UpdateElement(ListViewItem& item) override { fill(item); }

 private:
  void Show(int count, std::function<void(ListViewItem&)> fillRow);

  std::function<void(ListViewItem&)> fill;
};

}  // namespace kestrune
