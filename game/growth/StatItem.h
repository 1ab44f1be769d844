#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// A stat bonus, written with a plus sign.
class StatItem : public Component {
  CONTENT(StatItem);

 public:
  FIELD(Ref<class Label>, CurrStat);

  void SetStat(std::string_view currStat);
};

}  // namespace kestrune
