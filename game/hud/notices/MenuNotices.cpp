// The dots of the side menu. Those inside it exist only once that window has been made.
#include <charconv>

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/device/AppInfo.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/OpenClaim.h"
#include "game/rules/PlayerFacts.h"

namespace kestrune {

namespace {

bool IsLit(const Ref<Object>& dot) {
  return dot && dot->IsShown();
}

int RemoteNoticeVersion() {
  const auto& info = Root::Instance()->RemoteData->UpdateNotice_Info;
  int version = 0;
  if (const auto found = info.find("version"); found != info.end())
    std::from_chars(found->second.data(), found->second.data() + found->second.size(), version);
  return version;
}

}  // namespace

void HUD::CheckUpdateNotice() {
  if (!UpdateNoteNotice) return;
  UpdateNoteNotice->SetShown(Root::Instance()->UserData->AppVersion != AppInfo::Version ||
                             RemoteNoticeVersion() > DeviceSettings::NoticeVer.Get());
  CheckSideMenuNotice();
}

void HUD::CheckMailNotice() {
  if (MailNotice) MailNotice->Hide();
  Root::Instance()->HttpRequest->CheckUnreadMailExist([hud = Ref<HUD>(this)](int count) {
    if (!hud) return;
    if ((count > 0 || OpenClaim::Load()) && hud->MailNotice) hud->MailNotice->Show();
    hud->CheckSideMenuNotice();
  });
}

void HUD::CheckSideMenuNotice() {
  SideMenuNotice->SetShown(IsLit(UpdateNoteNotice) || IsLit(MailNotice) || canLinkAccountNotice);
}

void HUD::CheckLinkAccountNotice() {
  const UserData& user = *Root::Instance()->UserData;
  canLinkAccountNotice = PlayerFacts::ShouldLinkAccount(user);
  if (canLinkAccountNotice && NewProfileNotice) NewProfileNotice->Show();
  CheckSideMenuNotice();
}

void HUD::CheckLinkAccountButton() {
  if (LinkAccountBtn) LinkAccountBtn->object->SetShown(PlayerFacts::IsGuest(*Root::Instance()->UserData));
}

void HUD::CheckNewProfileNotice() {
  if (canLinkAccountNotice) return;
  if (NewProfileNotice) NewProfileNotice->SetShown(DeviceSettings::ProfileDot.Get() == 1);
  CheckSideMenuNotice();
}

void HUD::CheckNewProfileIconOpen() {
  CheckLinkAccountNotice();
  const Root& root = *Root::Instance();
  const auto opensNow = [&](const ProfileData& icon) { return icon.UnlockLevel == root.UserData->PlayerLevel; };
  if (std::ranges::none_of(root.GameData->TableDataDic<ProfileData>(), opensNow)) return;
  DeviceSettings::ProfileDot.Set(1);
  CheckNewProfileNotice();
}

}  // namespace kestrune
