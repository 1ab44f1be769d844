#include "engine/ui/LabelLocalizer.h"

#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(LabelLocalizer);

void LabelLocalizer::UpdateText() {
  if (!TextOf) return;
  if (const Ref<Label> label = Get<Label>()) label->SetText(TextOf(LocalizeKey));
}

}  // namespace kestrune
