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

  // Where the texts come from. Until the game has set it, and where it has none, labels keep what they have.
  static inline std::function<std::string(int key)> TextOf;

  // Updates all that are shown. To be called when the texts have changed.
  static void UpdateAll();
  void UpdateText();
  void OnShow() override { UpdateText(); }
};

}  // namespace kestrune
