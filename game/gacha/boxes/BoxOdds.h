#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// One column of the boxes' probability panel, read from the weights that the draw uses.
class BoxOdds : public Component {
  CONTENT(BoxOdds);

 public:
  FIELD(int, Row, 0);
  // By grade.
  FIELD(std::vector<Ref<class Label>>, Chance);

  void OnShow() override;
};

}  // namespace kestrune
