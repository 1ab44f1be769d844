#include "game/gacha/boxes/BoxGachaItem.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(BoxGachaItem);

void BoxGachaItem::Initialize(int grade, Ref<Sprite> sprite, int nameKey) {
  GachaItem::Initialize(grade, sprite, nameKey);
  ShowOneItemUI(false);
  NameText->SetText(LocalizedText(nameKey));
  GradeText->SetText(GradeName(grade));
}

void BoxGachaItem::ShowOneItemUI(bool show) {
  NameText->object->SetShown(show);
  GradeText->object->SetShown(show);
}

}  // namespace kestrune
