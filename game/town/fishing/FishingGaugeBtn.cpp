/*
 * Fills the gauge while a finger holds the button, and casts when it lifts. A touch with a ticket
 * in hand arms the button, OnFrame turns elapsed time into gauge steps, and OnTouchUp disarms it
 * before asking the content to fish. Initiazlize has to come first, since the handlers work
 * through the content it stores.
 */
#include "game/town/fishing/FishingGaugeBtn.h"

#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/fishing/FishingContent.h"

namespace kestrune {

REGISTER(FishingGaugeBtn);

namespace {

constexpr float RestScale = 0.8f, StepsPerSecond = 60;

}  // namespace

void FishingGaugeBtn::Initiazlize(Ref<FishingContent> newContent) {
  content = newContent;
  StopTweenBtn();
}

void FishingGaugeBtn::TweenBtn() {
  btnTween.Kill();
  object->SetLocalScale(0.78f);
  btnTween = Tween::Scale(object, RestScale, 0.2f).BackAndForth();
}

void FishingGaugeBtn::StopTweenBtn() {
  isPressing = false;
  ButtonFx->Set("idle", true);
  btnTween.Kill();
  object->SetLocalScale(RestScale);
}

void FishingGaugeBtn::OnTouchDown(const Touch&) {
  if (isPressing || Root::Instance()->UserData->FishingTicket <= 0) return;
  isPressing = true;
  steps = 0.5f;
  ButtonFx->Set("on", true);
  TweenBtn();
  content->SetFishingReady();
}

void FishingGaugeBtn::OnFrame() {
  if (!isPressing) return;
  // The fraction of a step carries over to the next frame, so the rate does not depend on the
  // frame rate: 0.5 left over plus 0.03 s * 60 makes 2.3, which gives two steps and leaves 0.3.
  for (steps += Time::Delta() * StepsPerSecond; steps >= 1; --steps) content->UpdateGauge();
}

void FishingGaugeBtn::OnTouchUp(const Touch&) {
  // This is also called when the screen closes under the finger; then nothing is cast.
  const bool wasPressing = isPressing;
  StopTweenBtn();
  if (object->IsShownInTree() && content->CheckTicket() && wasPressing) content->DoFishing();
}

}  // namespace kestrune
