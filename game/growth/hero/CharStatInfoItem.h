#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One of the hero's stats, with its name.
class CharStatInfoItem : public Component {
  CONTENT(CharStatInfoItem);

 public:
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Stat);

  void SetStat(std::string_view name, std::string_view stat);
};

}  // namespace kestrune
