#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

// The figures of units, by the numbers of the character resource table.
class SkeletonLoader : public Component {
  CONTENT(SkeletonLoader);

 public:
  FIELD(std::vector<Ref<class SkeletonData>>, SkeletonDataList);

  Ref<class SkeletonData> GetSkeletonData(int idx) const { return AssetAt(SkeletonDataList, idx); }
};

}  // namespace kestrune
