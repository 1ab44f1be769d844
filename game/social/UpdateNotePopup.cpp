#include "game/social/UpdateNotePopup.h"

#include "engine/device/Device.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/device/AppInfo.h"
#include "game/app/device/DeviceSettings.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerLanguage.h"
#include "game/net/ServerValue.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(UpdateNotePopup);
REGISTER(UpdateNoticeText);

namespace {

std::string Entry(const std::map<std::string, std::string>& entries, std::string_view key) {
  const auto found = entries.find(std::string(key));
  return found != entries.end() ? found->second : "";
}

std::string NoticeInfo(std::string_view key) {
  return Entry(Root::Instance()->RemoteData->UpdateNotice_Info, key);
}

}  // namespace

void UpdateNotePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  const Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->AppVersion, std::string(AppInfo::Version), UserData::DataType::UserInfo);
  if (const auto version = ServerNumber<int>(Json(NoticeInfo("version")))) DeviceSettings::NoticeVer.Set(*version);
  root.HUD->CheckUpdateNotice();
  Version->SetText("v" + root.UserData->AppVersion);
  SetNotice();
  BindUIEventListener();
}

void UpdateNotePopup::SetNotice() {
  Title->SetText(ServerJson(Json(NoticeInfo("title")))[ServerLanguage()].AsText());
  UpdateText->SetText(Entry(Root::Instance()->RemoteData->UpdateNotice, ServerLanguage()));
}

void UpdateNotePopup::Close() {
  contentUI->DeactivateUpdateNote();
}

void UpdateNoticeText::OnTap(const Touch& touch) {
  if (text->LinkAt(touch.position) != "myLink") return;
  const std::string address = NoticeInfo("url");
  if (address.starts_with("https://") || address.starts_with("http://")) Device::OpenAddress(address);
}

}  // namespace kestrune
