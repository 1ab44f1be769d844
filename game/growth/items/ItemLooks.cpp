
#include "game/growth/items/ItemLooks.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/app/SFXManager.h"

namespace kestrune {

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
