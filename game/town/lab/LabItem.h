#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// One research in the lab's tree.
class LabItem : public Component {
  CONTENT(LabItem);

 public:
  FIELD(Ref<class Button>, button);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Image>, Gauge);
  FIELD(Ref<class Image>, Icon);
  // The connectors that lead to it.
  FIELD(std::vector<Ref<class Image>>, Trees);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Max);
  FIELD(Ref<Object>, Select);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<Object>, Timer);

  void Initialize(const struct Research& research, bool selected);
};

}  // namespace kestrune
