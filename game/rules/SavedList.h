#pragma once

#include <vector>

#include "game/state/SaveManager.h"

namespace kestrune {

// Lists of the player's state whose places are numbers from the tables. An update of the tables may bring numbers that
// an older state has no place for yet: they read as 0 and are made room for when something is written.

inline int ReadAt(const std::vector<int>& list, int idx) {
  return idx >= 0 && idx < int(list.size()) ? list[idx] : 0;
}

inline void WriteAt(std::vector<int>& list, int idx, int value, UserData::DataType topic) {
  if (idx < 0) return;
  if (idx >= int(list.size())) list.resize(idx + 1);
  SaveManager::SetListIdx(list, idx, value, topic);
}

}  // namespace kestrune
