#include "game/gacha/GachaItem.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/growth/cards/GradeEffect.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GachaItem);

void GachaItem::Initialize(int newGrade, Ref<Sprite> sprite, int nameKey) {
  Tween::KillAll(object);
  grade = newGrade;
  NameKey = nameKey;
  IsNew = false;
  Fx->object->Hide();
  Item->SetLocalScale(0);
  BG->Sprite = GradeFrame(grade);
  ItemIcon->Sprite = sprite;
  CanvasGroup->Opacity = 0;
}

void GachaItem::ActivateFx() {
  FlashGrade(*Fx, grade);
  Tween::Scale(Item, 1, 0.05f).RealTime();
  Tween::Fade(CanvasGroup, 1, 0.5f).RealTime();
}

}  // namespace kestrune
