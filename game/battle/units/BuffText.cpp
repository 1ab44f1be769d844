#include "game/battle/units/BuffText.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ContentFit.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/SpeechBubble.h"

namespace kestrune {

REGISTER(BuffText);

void BuffText::SetText(std::string_view value) {
  if (BuffAnim) BuffAnim->object->Hide();
  CanvasGroup->Opacity = 0;
  SizeFitter->SetEnabled(true);
  Text->SetText(value);
  Text->Color = {1, 1, 1, 0};
  StartRoutine(Unroll());
}

void BuffText::FadeInTextAlpha(float time) {
  Text->Color = {1, 1, 1, 0};
  Tween::Fade(Text, 1, time).Ease(Ease::Linear);
}

void BuffText::FadeOutTextAlpha(float time) {
  Text->Color = {1, 1, 1, 1};
  Tween::Fade(Text, 0, time).Ease(Ease::Linear);
}

Routine BuffText::Unroll() {
  constexpr float Roll = 0.5f, TextFade = 0.3f, RolledUp = 60;
  co_await Seconds{0.1f};
  const Vec2 originSizeDelta = BgRect->Size();
  SizeFitter->SetEnabled(false);
  BgRect->SetWidth(0);
  co_await Tween::Sequence()
      .Append(Tween::Size(BgRect, originSizeDelta, Roll))
      .Join(Tween::Fade(CanvasGroup, 1, Roll))
      .Then(this, [this] { FadeInTextAlpha(TextFade); })
      .Wait(1.2f)
      .Then(this, [this] { FadeOutTextAlpha(TextFade); })
      .Wait(TextFade)
      .Append(Tween::Size(BgRect, Vec2{RolledUp, originSizeDelta.y}, Roll));
  if (BuffAnim) {
    CanvasGroup->Opacity = 0;
    BuffAnim->object->Show();
    Tween::ShakePlace(BuffAnim, 0.3f, {0.5f, 0.5f});
    co_await BuffAnim->Set("animation");
  }
  PoolManager::Instance()->Restore(object);
}

void BuffText::OnLateFrame() {
  KeepInSight(*BgRect, 0);
}

// The banner is hidden with its unit, and its tweens must not run on for the next user of the pooled object.
void BuffText::OnHide() {
  Tween::KillAll(object);
}

}  // namespace kestrune
