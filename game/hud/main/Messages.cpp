#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/shop/membership/MembershipLevelUpPopup.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/mail/MailPopup.h"
#include "game/ui/ContentAlertWindow.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/UIPopupMessage.h"
#include "game/ui/UIPopupWindow.h"
#include "game/ui/information/AssetDetailInfoPopup.h"

namespace kestrune {

namespace {

// The text comes after a second.
constexpr double TimeToRead = 2.5;
// After a window: a guide that waited for its end comes first, and the player may be on his way to the next one.
constexpr double Calm = 0.7;

// One after another, where the buttons are that they tell about. One that is covered before it was read comes again.
Routine ShowBanner(Ref<ContentAlertWindow> banner, std::string icon, std::string text, Action whenOver) {
  const Root& root = *Root::Instance();
  double coveredAt = -Calm, start = 0;
  do {
    while (!root.HUD->IsStageInSight() || !banner->Showing().IsDone() || Time::RealNow() - coveredAt < Calm) {
      // Another account may come next.
      if (root.IsLoadingSplash) co_return;
      if (!root.HUD->IsStageInSight()) coveredAt = Time::RealNow();
      co_await NextFrame{};
    }
    banner->object->Show();
    banner->Init(icon, text, whenOver);
    start = Time::RealNow();
    const RoutineHandle showing = banner->Showing();
    while (!showing.IsDone() && root.HUD->IsStageInSight()) co_await NextFrame{};
    if (showing.IsDone()) co_return;
    banner->object->Hide();
  } while (Time::RealNow() - start < TimeToRead);
}

}  // namespace

bool HUD::IsAllPopupClosed() {
  return !(IsSaveMode || IsOpen(ContentUI) || IsOpen(RewardWindow) || IsOpen(DefeatWindow) || IsOpen(UIPopupWindow) ||
           IsOpen(AssetDetailInfoPopup) || IsOpen(MailPopup) || IsOpen(MembershipLevelUpPopup) ||
           IsOpen(PlatformSelectWindow));
}

bool HUD::IsStageInSight() {
  const Root& root = *Root::Instance();
  const StageManager* stage = StageManager::Instance();
  return stage && stage->IsNormalStage() && !root.IsLoadingStage && !root.IsOnTutorial && IsAllPopupClosed();
}

void HUD::ActivateLoading(bool shouldActivate, float color) {
  // An earlier wait must not darken this one.
  Tween::KillOn(Loading);
  Loading->object->SetShown(shouldActivate);
  if (!shouldActivate) return;
  Loading->Color = {0, 0, 0, 0.1f};
  if (color > 0) Tween::Fade(Loading, color, 0.8f).RealTime();
}

void HUD::ActivateMessage(std::string str, float pos, bool activateWarning, float fadeTime) {
  MessageWindow->object->Show();
  MessageWindow->Activate(str, pos, activateWarning, fadeTime);
}

void HUD::ActivateCombatPowerAlert(int prevPower, int currPower) {
  UIPopupMessage->object->Show();
  UIPopupMessage->ShowMsg(prevPower, currPower);
}

void HUD::ActivateCombatPowerAlert(std::string_view statTitle, std::string_view stat) {
  UIPopupMessage->object->Show();
  UIPopupMessage->ShowMsg(statTitle, stat);
}

void HUD::ActivateContentAlert(std::string icon, std::string str, Action action) {
  StartRoutine(ShowBanner(ContentAlert, std::move(icon), std::move(str), std::move(action)));
}

}  // namespace kestrune
