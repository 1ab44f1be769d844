#include "game/social/profile/ProfileDeletePopup.h"

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/social/account/Leaving.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(ProfileDeletePopup);

constexpr int AccountDeletedText = 97504;

void ProfileDeletePopup::Initialize() {
  Open();
  ConfirmInput->Clear();
}

void ProfileDeletePopup::Delete() {
  if (ConfirmInput->Typed() != DeleteText->Text()) return;
  Root::Instance()->HttpRequest->DeleteAccount([self = Ref<ProfileDeletePopup>(this)](bool ok, int) {
    if (!ok) return;
    if (self) self->Close();
    EndLogin();
    UserData& state = *Root::Instance()->UserData;
    ClearAccountRecord(state);
    state.SaveAccountData();
    Inform(Localized(AccountDeletedText), &Device::Quit);
  });
}

void ProfileDeletePopup::BindButtons() {
  ConfirmBtn->OnClick.Add(this, &ProfileDeletePopup::Delete);
}

}  // namespace kestrune
