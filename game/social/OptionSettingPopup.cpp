/*
 * Sets up the settings window with a ContentUI and hands the closing back to that same ContentUI.
 */
#include "game/social/OptionSettingPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(OptionSettingPopup);

void OptionSettingPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void OptionSettingPopup::Close() {
  contentUI->DeactivateOptionSetting();
}

}  // namespace kestrune
