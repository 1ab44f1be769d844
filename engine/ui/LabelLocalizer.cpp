#include "engine/ui/LabelLocalizer.h"

#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(LabelLocalizer);

void LabelLocalizer::UpdateAll() {
  World::Get().ForEach<LabelLocalizer>([](LabelLocalizer& label) { label.UpdateText(); });
}

void LabelLocalizer::UpdateText() {
  if (!TextOf) return;
  const std::string text = TextOf(LocalizeKey);
  if (const Ref<Label> label = Get<Label>(); label && !text.empty()) label->SetText(text);
}

}  // namespace kestrune
