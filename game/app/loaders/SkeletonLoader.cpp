#include "game/app/loaders/SkeletonLoader.h"

#include "engine/skeleton/SkeletonData.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

REGISTER(SkeletonLoader);

Ref<SkeletonData> SkeletonLoader::GetSkeletonData(int idx) const {
  const std::string name = AssetAt(SkeletonDataList, idx);
  return name.empty() ? nullptr : SkeletonData::Find(name);
}

void SkeletonLoader::ReadAhead(int idx) const {
  if (const std::string name = AssetAt(SkeletonDataList, idx); !name.empty()) SkeletonData::ReadAhead(name);
}

}  // namespace kestrune
