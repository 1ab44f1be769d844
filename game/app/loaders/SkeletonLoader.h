#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The figures of units, by the numbers of the character resource table.
class SkeletonLoader : public Component {
  CONTENT(SkeletonLoader);

 public:
  // By name: a figure is read when the first unit needs it.
  FIELD(std::vector<std::string>, SkeletonDataList);

  Ref<class SkeletonData> GetSkeletonData(int idx) const;
  // Reads one in the background, for units that will come.
  void ReadAhead(int idx) const;
};

}  // namespace kestrune
