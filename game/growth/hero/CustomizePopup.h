#pragma once

#include <map>

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

enum class CustomizeType : int;

// The wardrobe of the hero window.
class CustomizePopup : public HeroFrame {
  CONTENT(CustomizePopup);

 public:
  // What the preview is trying on, by slot.
  std::map<CustomizeType, int> customizingDic;

  void Initialize(Ref<class HeroPopup>) {}
};

}  // namespace kestrune
