#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// A row with the name of a stat, its value, and an arrow where it is compared.
class StatInfo : public Component {
  CONTENT(StatInfo);

 public:
  FIELD(Ref<class Label>, Stat);
  FIELD(Ref<class Label>, StatValue);
  FIELD(Ref<class Image>, Arrow);

  void Initialize(std::string_view name, double value);
  void Initialize(std::string_view name, double value, bool up);
};

}  // namespace kestrune
