#include "game/net/ServerDialogs.h"

#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/boot/ReturnToBoot.h"
#include "game/app/boot/Splash.h"
#include "game/app/services/LoginManager.h"
#include "game/data/GameData.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

void ServerDialogs::ShowLoading(bool show) {
  Root::Instance()->HUD->ActivateLoading(show);
}

void ServerDialogs::ShowMessage(std::string text, Action ok, bool withButton) {
  UIPopupWindow& window = *Root::Instance()->HUD->UIPopupWindow;
  window.object->Show();
  // The action after a server's message always ends the play, so only another such message may replace this one.
  if (ok) return window.ShowFinalMsgPop(std::move(ok), std::move(text), !withButton);
  window.ShowOneButtonMsgPop({}, std::move(text), !withButton);
}

void ServerDialogs::ShowMessage(int text, Action ok, bool withButton) {
  const auto& data = Root::Instance()->GameData;
  ShowMessage(std::string(data ? data->LocalizedText(text) : ""), std::move(ok), withButton);
}

void ServerDialogs::ShowConnectionLost(bool show) {
  Root::Instance()->HUD->ConnectionLost->object->SetShown(show);
}

void ServerDialogs::StopPlay() {
  Root& root = *Root::Instance();
  if (LoginManager* login = LoginManager::Instance()) login->LoginDone = false;
  if (root.UserData) root.UserData->DataInit = false;
  root.TimeManager->timeInit = false;
}

bool ServerDialogs::IsStartingUp() {
  return bool(World::Get().Find<Splash>());
}

void ServerDialogs::Quit() {
  Device::Quit();
}

void ServerDialogs::LoadSplash() {
  ReturnToBoot();
}

}  // namespace kestrune
