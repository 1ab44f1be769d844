#include "game/social/account/LinkAccountPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/GameData.h"
#include "game/data/records/LinkEventData.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(LinkAccountPopup);

void LinkAccountPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  DeviceSettings::ShowLinkAccount.Set(1);
  const auto* reward = Root::Instance()->GameData->GetTableDataByID<LinkEventData>(0);
  if (reward && !reward->ItemCnt.empty()) RewardCount->SetText(std::to_string(reward->ItemCnt[0]));
  BindUIEventListener();
}

void LinkAccountPopup::ShowLinked() {
  LinkBtn->object->Hide();
  Linked->Show();
}

void LinkAccountPopup::BindButtons() {
  LinkBtn->OnClick.Add(this, [] { Root::Instance()->HUD->ActivatePlatformSelect(); });
}

void LinkAccountPopup::Close() {
  contentUI->DeactivateLinkAccount();
}

}  // namespace kestrune
