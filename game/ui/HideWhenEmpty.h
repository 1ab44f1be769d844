#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Hides the container of the content windows as soon as none is open in it. Hidden earlier, a window would come back
// with the next one; left empty, the container would count as an open window for ever.
class HideWhenEmpty : public Component {
  CONTENT(HideWhenEmpty);

 public:
  static void Ask(Object& container);

  void OnHide() override { isAsked = false; }
  void OnLateFrame() override;

 private:
  bool isAsked = false;
};

}  // namespace kestrune
