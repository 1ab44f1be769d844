/*
 * Sorts quests into a scrolling list and reuses its rows from one fill to the next. Fill stores
 * the reader, and the claim buttons and the late refresh call it again for the present state.
 */
#include "game/quests/lists/QuestList.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/quests/lists/QuestRow.h"

namespace kestrune {

REGISTER(QuestList);

void QuestList::Fill(const std::vector<int>& ids, Reader reader) {
  read = std::move(reader);
  std::vector<QuestEntry> quests;
  for (const int id : ids) quests.push_back(read(id));
  // The tuples are compared from the left in descending order, true before false. In table order
  // the id is negated: -3 is greater than -7, so quest 3 comes before quest 7.
  std::ranges::sort(quests, std::greater{}, [this](const QuestEntry& quest) {
    return KeepsTableOrder ? std::tuple(!quest.claimed, false, false, -quest.id)
                           : std::tuple(!quest.claimed, quest.IsComplete(), !quest.IsLocked(), quest.id);
  });

  while (Rows.size() < quests.size()) AddRow();
  for (std::size_t i = 0; i < Rows.size(); ++i) {
    Rows[i]->object->SetShown(i < quests.size());
    if (i < quests.size()) Rows[i]->Initialize(quests[i]);
  }
  Scroll->SetVerticalPosition(1);
}

void QuestList::AddRow() {
  const Ref<QuestRow> row = Rows.emplace_back(RowPrefab->Make<QuestRow>(Scroll->Content->object));
  // The id is read at the press, since a later Fill may have given this row another quest.
  row->rewardButton->OnClick.Add(this, [this, row] {
    if (read(row->ID()).CanGetReward()) OnClaim(row->ID());
  });
}

void QuestList::OnLateFrame() {
  if (!std::exchange(isOutdated, false)) return;
  for (const Ref<QuestRow>& row : Rows)
    if (row->object->IsShown()) row->SetProgress(read(row->ID()));
}

}  // namespace kestrune
