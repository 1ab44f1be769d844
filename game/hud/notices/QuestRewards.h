#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "game/app/Root.h"
#include "game/data/GameData.h"

namespace kestrune {

// Some quest of the list has reached the goal of its row and waits to be claimed.
template <class Row, class Record>
bool HasFinishedQuest(const std::map<int, Record>& quests) {
  return std::ranges::any_of(quests, [](const auto& entry) {
    const Record& quest = entry.second;
    const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(quest.ID);
    return row && !quest.GetReward && quest.Progress >= row->Destination;
  });
}

template <class Row, class Record>
bool HasFinishedQuest(const std::vector<Record>& quests, int Row::* goal) {
  return std::ranges::any_of(quests, [goal](const Record& quest) {
    const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(quest.ID);
    return row && quest.Reward != 1 && quest.ProgressValue >= row->*goal;
  });
}

}  // namespace kestrune
