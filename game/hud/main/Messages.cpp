#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/shop/membership/MembershipLevelUpPopup.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/mail/MailPopup.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentAlertWindow.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/UIPopupMessage.h"
#include "game/ui/UIPopupWindow.h"
#include "game/ui/information/AssetDetailInfoPopup.h"

namespace kestrune {

bool HUD::IsAllPopupClosed() {
  return !(IsSaveMode || IsOpen(ContentUI) || IsOpen(RewardWindow) || IsOpen(DefeatWindow) || IsOpen(UIPopupWindow) ||
           IsOpen(ConnectionLost) || IsOpen(AssetDetailInfoPopup) || IsOpen(MailPopup) ||
           IsOpen(MembershipLevelUpPopup) || IsOpen(PlatformSelectWindow));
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

void HUD::ActivateCombatPowerAlert(std::int64_t prevPower, std::int64_t currPower) {
  UIPopupMessage->object->Show();
  UIPopupMessage->ShowMsg(prevPower, currPower);
}

void HUD::ActivateCombatPowerAlert(std::string_view statTitle, std::string_view stat) {
  UIPopupMessage->object->Show();
  UIPopupMessage->ShowMsg(statTitle, stat);
}

void HUD::ActivateContentAlert(std::string icon, std::string str, Action action, std::string_view content) {
  ContentAlert->Init(std::move(icon), std::move(str), std::move(action), content);
}

}  // namespace kestrune
