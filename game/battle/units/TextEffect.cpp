#include "game/battle/units/TextEffect.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TextEffect);

void TextEffect::SetText(Vec3, std::string_view, Color) {
  PENDING();
}
void TextEffect::DestroySelf() {
  PENDING();
}

}  // namespace kestrune
