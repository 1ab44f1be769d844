#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One line of a probability list: a grade and its chance.
class GachaProbabilityItem : public Component {
  CONTENT(GachaProbabilityItem);

 public:
  FIELD(Ref<class Label>, Grade);
  FIELD(Ref<class Label>, Probability);

  void Initialize(std::string_view grade, std::string_view probability);

  // A weight out of 10,000 as "12.50%". Like the draw, it counts only the whole part.
  static std::string ChanceText(double weight);
  static std::string_view GradeName(int grade);
};

}  // namespace kestrune
