#include "game/growth/cards/UpgradeItem.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/growth/cards/GradeEffect.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(UpgradeItem);

void UpgradeItem::Initiallize(const UpgradeData& upgrade) {
  data = upgrade;
  Fx->object->Hide();
  BG->Sprite = GradeFrame(data.Grade);
  Icon->Sprite = Sprite::Find(data.SpriteName);
  PrevLevel->SetText(NumberText(data.PrevLevel));
  UpgradeLevel->SetText(NumberText(data.PrevLevel));
  UpgradeLevel->Color = {1, 1, 1, 1};
  UpgradeLevel->object->SetLocalScale(1);
}

void UpgradeItem::ActivateFx() {
  FlashGrade(*Fx, data.Grade);
}

Routine UpgradeItem::AnimRoutine() {
  constexpr float StepSeconds = 0.2f;
  co_await RealSeconds{0.4f};
  UpgradeLevel->Color = Color;
  for (int shown = data.PrevLevel + 1; shown <= data.UpgradeLevel; ++shown) {
    UpgradeLevel->SetText(NumberText(shown));
    Tween::PunchScale(UpgradeLevel, {1.2f, 1.2f, 1.2f}, StepSeconds).RealTime();
    co_await RealSeconds{StepSeconds};
  }
  Tween::Scale(UpgradeLevel, 1, 0.5f).RealTime();
}

}  // namespace kestrune
