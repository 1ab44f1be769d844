#include "game/battle/units/UsingSkillObject.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/pools/PoolManager.h"

namespace kestrune {

REGISTER(UsingSkillObject);

void UsingSkillObject::Activate(Ref<class Sprite> sprite) {
  constexpr float Rising = 0.6f;
  object->SetLocalScale(1);
  SkillIcon->Sprite = sprite;
  CanvasGroup->Opacity = 0;
  Tween::Sequence()
      .Append(Tween::MoveY(object, object->WorldPosition().y + 1, Rising))
      .Join(Tween::Fade(CanvasGroup, 1, Rising))
      .Append(Tween::Scale(object, 0, 0.3f))
      .OnDone(this, [this] { PoolManager::Instance()->Restore(object); });
}

}  // namespace kestrune
