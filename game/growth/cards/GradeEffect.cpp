#include "game/growth/cards/GradeEffect.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {

void FlashGrade(Skeleton& effect, int grade) {
  effect.object->Show();
  effect.Set(FormatText("on_{0}", grade));
  effect.Queue(FormatText("idle_{0}", grade), true);
}

void GlowGrade(Skeleton& effect, int grade) {
  effect.object->Show();
  effect.Set(FormatText("idle_{0}", grade), true);
}

}  // namespace kestrune
