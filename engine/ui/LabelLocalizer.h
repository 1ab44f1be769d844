#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Gives the label on its object a localised text, anew at each showing. A label whose content names a number has one.
class LabelLocalizer : public Component {
  CONTENT(LabelLocalizer);

 public:
  FIELD(int, LocalizeKey, 0);

  // Where the texts come from. Until the game has set it, labels keep what they have.
  static inline std::function<std::string(int key)> TextOf;

  void UpdateText();
  void OnShow() override { UpdateText(); }
};

}  // namespace kestrune
