#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/quests/lists/QuestEntry.h"

namespace kestrune {

// A scrolling list of quests: unclaimed before claimed, complete before open, those that cannot be done yet last,
// and the higher id first. It makes its rows as it needs them.
class QuestList : public Component {
  CONTENT(QuestList);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, RowPrefab);
  // Unclaimed before claimed, and else the lower id first.
  FIELD(bool, KeepsTableOrder, false);
  // Those beyond the present quests are hidden.
  std::vector<Ref<class QuestRow>> Rows;
  // The button of a quest that can be claimed was pressed; with its id.
  Event<int> OnClaim;

  // `reader` tells the present state of a quest, now and at every refresh.
  using Reader = std::function<QuestEntry(int id)>;
  void Fill(const std::vector<int>& ids, Reader reader);
  // However often it is asked for, the progress is written once, at the end of the frame. The order stays.
  void CheckAllProgress() { isOutdated = true; }

  void OnLateFrame() override;

 private:
  void AddRow();

  Reader read;
  bool isOutdated = false;
};

}  // namespace kestrune
