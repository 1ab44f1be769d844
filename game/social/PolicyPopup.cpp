/*
 * Ties the buttons of the agreement window to their actions. Initialize goes through the binder,
 * which holds the call to AddListeners, and Agree then decides whether the window may go away.
 */
#include "game/social/PolicyPopup.h"

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/social/Documents.h"

namespace kestrune {

REGISTER(PolicyPopup);

namespace {

constexpr int AgreeToBothText = 97039;
// Below the window.
constexpr float ToastPlace = -360;

}  // namespace

void PolicyPopup::Initialize() {
  BindUIEventListener();
}

void PolicyPopup::AddListeners() {
  OkBtn->OnClick.Add(this, &PolicyPopup::Agree);
  QuitBtn->OnClick.Add(this, &Device::Quit);
  // The addresses are read at the click, not when the listener is added.
  Link1->OnClick.Add(this, [this] { OpenDocument(LinkURL1, LinkURL_KR1, LinkURL_JP1); });
  Link2->OnClick.Add(this, [this] { OpenDocument(LinkURL2, LinkURL_KR2, LinkURL_JP2); });
}

void PolicyPopup::Agree() {
  Root& root = *Root::Instance();
  // With either toggle off, nothing is stored and the window stays open.
  if (!ToggleOne->IsOn() || !ToggleTwo->IsOn())
    return root.HUD->ActivateMessage(Localized(AgreeToBothText), ToastPlace);
  root.SetVersionInfo(VersionInfoType::PolicyAgree, "true");
  object->Hide();
}

}  // namespace kestrune
