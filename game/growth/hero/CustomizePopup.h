#pragma once

#include <map>

#include "engine/scene/Component.h"

namespace kestrune {

enum class CustomizeType : int;

// The wardrobe of the hero window.
class CustomizePopup : public Component {
  CONTENT(CustomizePopup);

 public:
  // What the preview is trying on, by slot.
  std::map<CustomizeType, int> customizingDic;
};

}  // namespace kestrune
