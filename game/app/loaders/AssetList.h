#pragma once

#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Ref.h"

namespace kestrune {

// Design tables name templates and other assets by their place in a list that authors fill. Nothing for a place that
// the list does not have.
template <class T>
T AssetAt(const std::vector<T>& list, int idx) {
  if (idx >= 0 && idx < int(list.size())) return list[idx];
  Log::Warning("Idx : {} Data is Not in list", idx);
  return {};
}

}  // namespace kestrune
