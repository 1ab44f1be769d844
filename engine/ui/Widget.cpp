#include "engine/ui/Widget.h"

namespace kestrune {

REGISTER(Widget);

Widget::Widget() {
  Rect::Of(*object);
}

}  // namespace kestrune
