#include "game/growth/items/ItemLooks.h"

#include "engine/draw/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/SFXManager.h"

namespace kestrune {

std::string_view GradeName(int grade) {
  constexpr int FirstGradeText = 3501;
  return LocalizedText(FirstGradeText + grade);
}

Ref<Sprite> ItemFrame(int grade) {
  return Sprite::Find("ui_item_box_" + NumberText(grade));
}

Ref<Sprite> RoundFrame(int grade) {
  return Sprite::Find("ui_artifact_box_" + NumberText(grade));
}

void DropIn(Ref<Image> icon, Ref<Object> holder, std::function<void()> landed) {
  StopDropIn(icon, holder);
  icon->object->SetLocalScale(2);
  icon->Color.a = 0;
  SFXManager::Instance()->PlaySFX("EquipmentSound", 0.7f);
  Tween::Fade(icon, 1, 0.3f).RealTime();
  Tween::Scale(icon, 1, 0.3f).Ease(Ease::InBack).RealTime().OnDone(icon.Get(), [holder, landed] {
    Tween::ShakePlace(holder, 1, {3, 3}).RealTime();
    Tween::ShakeScale(holder, 1, {0.1f, 0.1f}).RealTime();
    landed();
  });
}

void StopDropIn(Ref<Image> icon, Ref<Object> holder) {
  Tween::KillOn(icon);
  icon->object->SetLocalScale(1);
  icon->Color = {};
  ResetPose(holder);
}

void ResetPose(Ref<Object> object) {
  Tween::KillOn(object);
  object->SetLocalScale(1);
  object->SetLocalTurn(0);
  object->GetRect()->SetAnchoredPosition({});
}

}  // namespace kestrune
