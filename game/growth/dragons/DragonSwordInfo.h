/*
 * Declares the sword panel, which DragonPopup shows and initializes with itself when the sword tab
 * opens.
 */
#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The sword panel.
class DragonSwordInfo : public Component {
  CONTENT(DragonSwordInfo);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, StatButtons);

  void Initialize(Ref<DragonPopup> popup);
};

}  // namespace kestrune
