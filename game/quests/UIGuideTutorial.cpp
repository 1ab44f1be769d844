#include "game/quests/UIGuideTutorial.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/hud/HUD.h"
#include "game/quests/TutorialSystem.h"
#include "game/quests/guides/GuideTutorialHand.h"
#include "game/quests/guides/GuideTutorialNPC.h"

namespace kestrune {

REGISTER(UIGuideTutorial);

namespace {

constexpr float BelowWorldTarget = 50;
// In real seconds. When the next step has not come by then, it never will.
constexpr double LongestPause = 12;
constexpr double TimeToSee = 1;

bool HasGuides(std::string_view scene) {
  return scene == "Stage" || scene == "Village" || scene == "WorldBoss";
}

}  // namespace

void UIGuideTutorial::ActivateHand(std::string anim, Ref<Object> target, Action deactivateAction, bool reverseHand,
                                   bool worldTarget, bool addFader) {
  Root& root = *Root::Instance();
  if (!HasGuides(root.SceneLoadManager->ActiveScene)) return;
  EndStep();
  pauseLock.reset();
  const Ref<Button> button = target ? target->Get<Button>() : nullptr;
  if (!button) return deactivateAction.Run();

  DeactivateAction = std::move(deactivateAction);
  isWorldTarget = worldTarget;
  TutorialHand->object->Show();
  TutorialHand->SetAnim(anim);
  TutorialHand->Pointer->SetLocalScale({1, reverseHand ? -1.0f : 1.0f, 1});

  TutorialSystem& system = *root.TutorialSystem;
  system.Targetter->SetShown(worldTarget);
  if (addFader) {
    system.ActivateTutorialFader(1);
    if (!worldTarget) mark = target->Add<SpotlightMark>();
    Spotlight& fader = *system.TutorialFader;
    tutorialSeq = Tween::Sequence().Wait(0.2f).Append(Tween::To(&fader, fader.Smoothness, 0, 0.64f)).RealTime();
  }
  SetTargetButton(button);
  FollowTarget();
  // The taps so far were not meant for this step.
  stepStart = Time::RealNow();
  Touches::AwaitPause();
}

void UIGuideTutorial::ActivateHands(std::vector<Target> targets, Action endAction) {
  if (targets.empty()) return endAction.Run();
  const Ref<Button> button = targets.front()();
  targets.erase(targets.begin());
  Action next(this, [this, targets, endAction] { ActivateHands(targets, endAction); });
  ActivateHand("animation", button ? button->object : nullptr, std::move(next), false, false, true);
}

void UIGuideTutorial::SetTargetButton(Ref<Button> button) {
  targetButton = button;
  button->Interactable = true;
  button->OnClick.Add(this, &UIGuideTutorial::DeactivateHand);
  stepLock.emplace();
}

// Called each frame, because windows still pop in and lists still settle after the step has begun.
void UIGuideTutorial::FollowTarget() {
  const Root& root = *Root::Instance();
  Vec2 position = targetButton->object->GetRect()->WorldArea().Center();
  if (isWorldTarget) {
    position = root.MainCam->ToOther(*root.UICam, position);
    if (!root.UICam->View().Contains(position)) return;
    root.TutorialSystem->Targetter->SetWorldPosition(position);
    position.y -= BelowWorldTarget * object->WorldScale().y;
  }
  TutorialHand->PointAt(position);
}

void UIGuideTutorial::EndStep() {
  if (!stepLock) return;
  stepLock.reset();
  tutorialSeq.Kill();
  TutorialHand->object->Hide();
  Root::Instance()->TutorialSystem->DeactivateTutorialElements();
  if (mark) mark->object->Remove(mark.Get());
  if (targetButton) targetButton->OnClick.Remove(this);
  targetButton = nullptr;
  DeactivateAction = {};
}

void UIGuideTutorial::DeactivateHand() {
  Action action = std::exchange(DeactivateAction, {});
  EndStep();
  if (TutorialNPC->object->IsShown()) TutorialNPC->Finish();
  action.Run();
}

void UIGuideTutorial::ReleaseTutorial() {
  EndStep();
  pauseLock.reset();
  TutorialNPC->Release();
  Root::Instance()->TutorialSystem->DeactivateTutorialElements();
}

bool UIGuideTutorial::IsHandActive() const {
  return TutorialHand->object->IsShown();
}

void UIGuideTutorial::DeactivateAllButtons() {
  pauseLock.emplace();
  pauseStart = Time::RealNow();
}

void UIGuideTutorial::ActivateNPC(std::string text, Action deactivateAction, float posY) {
  TutorialNPC->ActivateNPC(std::move(text), std::move(deactivateAction), true, posY);
}

void UIGuideTutorial::OnTap(Vec2 screen, double began) {
  const Root& root = *Root::Instance();
  if (!targetButton || !root.EventSystem.IsEnabled() || root.HUD->Loading->object->IsShown()) return;
  const Vec2 position = (isWorldTarget ? root.MainCam : root.UICam)->ScreenToWorld(screen);
  const bool isCalm = began - stepStart >= TimeToSee, isOnTarget = targetButton->object->GetRect()->Contains(position);
  if (isOnTarget) Touches::PassOn(targetButton->object);
  if ((root.IsOnTutorial && isCalm) || isOnTarget) targetButton->Press();
}

void UIGuideTutorial::OnLateFrame() {
  if (pauseLock && Time::RealNow() - pauseStart > LongestPause) {
    Log::Warning("No guided step has followed the lock of the screen");
    pauseLock.reset();
  }
  if (!stepLock) return;
  // The target may have gone with its window or its scene.
  targetButton ? FollowTarget() : DeactivateHand();
}

}  // namespace kestrune
