#include "game/social/profile/ProfilePopup.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/draw/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/AppInfo.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/services/LoginManager.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerValue.h"
#include "game/net/UserInfo.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TimeManager.h"
#include "game/social/Documents.h"
#include "game/social/account/Leaving.h"
#include "game/social/profile/ProfileChangeNickPopup.h"
#include "game/social/profile/ProfileDeletePopup.h"
#include "game/social/profile/ProfileSettingPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(ProfilePopup);
REGISTER(ProfileChangePopup);

namespace {

using Info = UserData::AccountInfoType;

constexpr int CopiedText = 91010, DaysText = 114003, LogOutText = 102036;

void LogOut() {
  LeaveAccount([](UserData& state) {
    ClearAccountRecord(state);
    LoginManager::Instance()->LogoutGoogle();
  });
}

}  // namespace

void ProfilePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  const Root& root = *Root::Instance();
  ProfileDeletePopup->object->Hide();
  ProfileChangeNickPopup->object->Hide();
  ProfileSetting->object->Hide();
  Nickname->SetText(root.UserInfo->Nickname);
  UID->SetText(root.UserData->GetAccountInfo(Info::AccountID));
  const auto tables = root.VersionInfoDic.find(VersionInfoType::ResVersion);
  Appversion->SetText(fmt::format("{}   res v{}  ({})", AppInfo::Version,
                                  tables != root.VersionInfoDic.end() ? tables->second : "0",
                                  root.RemoteData->IsTestVersion() ? "TEST" : "LIVE"));
  CheckProfileDot();
  UpdateProfileIcon();
  UpdateAccountDate();
  CheckAccountPlatform();
  BindUIEventListener();
}

void ProfilePopup::CheckProfileDot() {
  const UserData& user = *Root::Instance()->UserData;
  ProfileDot->SetShown(DeviceSettings::ProfileDot.Get() == 1);
  LinkAccountDot->SetShown(PlayerFacts::ShouldLinkAccount(user));
  ChangeNickBtn->object->SetShown(user.NickChange == 0);
  NickNameDot->SetShown(user.NickChange == 0);
}

void ProfilePopup::UpdateProfileIcon() {
  ProfileIcon->Sprite = ProfilePicture(Root::Instance()->UserData->ProfileIcon);
}

void ProfilePopup::UpdateAccountDate() {
  using namespace std::chrono;
  const Root& root = *Root::Instance();
  const std::int64_t created = ServerNumber<std::uint32_t>(Json(root.UserData->AccountInitTime), 0);
  const TimeManager::Date moment = TimeManager::GetKoreanDateTimeFromUnixTime(created);
  const year_month_day date{floor<days>(moment)};
  const hh_mm_ss time{moment - floor<days>(moment)};
  AccountInitDate->SetText(
      fmt::format("{:04}/{:02}/{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day())));
  AccountInitTime->SetText(fmt::format("{:02}:{:02} {}", make12(time.hours()).count(), time.minutes().count(),
                                       is_am(time.hours()) ? "AM" : "PM"));
  AccountInitDay->SetText(Localized(DaysText, std::max<std::int64_t>(root.TimeManager->NowTime - created, 0) / 86400));
}

void ProfilePopup::CheckAccountPlatform() {
  const std::string type = Root::Instance()->UserData->GetAccountInfo(Info::LoginType);
  const bool isGoogle = type == "google" || type == "Google", isApple = type == "apple" || type == "Apple";
  const bool isLinked = isGoogle || isApple;
  GoogleLoggedIn->SetShown(isGoogle);
  AppleLoggedIn->SetShown(isApple);
  GuestLoggedIn->SetShown(!isLinked);
  LinkAccountBtn->object->SetShown(!isLinked);
  LogOutBtn->object->SetShown(isLinked);
}

void ProfilePopup::OpenIconPicker() {
  ProfileSetting->Initialize(this);
  DeviceSettings::ProfileDot.Set(0);
  Root::Instance()->HUD->CheckNewProfileNotice();
  CheckProfileDot();
}

void ProfilePopup::BindButtons() {
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &ProfilePopup::UpdateAccountDate);
  CopyUIDBtn->OnClick.Add(this, [this] {
    Window::SetClipboard(UID->Text());
    Toast(CopiedText);
  });
  ProfileSettingBtn->OnClick.Add(this, &ProfilePopup::OpenIconPicker);
  ChangeNickBtn->OnClick.Add(this, [this] { ProfileChangeNickPopup->Initialize(); });
  DeleteAccountBtn->OnClick.Add(this, [this] { ProfileDeletePopup->Initialize(); });
  LinkAccountBtn->OnClick.Add(this, [] { Root::Instance()->HUD->ActivatePlatformSelect(); });
  LogOutBtn->OnClick.Add(this, [] { Confirm(Localized(LogOutText), &LogOut); });
  Link1->OnClick.Add(this, [this] { OpenDocument(LinkURL1, LinkURL_KR1, LinkURL_JP1); });
  Link2->OnClick.Add(this, [this] { OpenDocument(LinkURL2, LinkURL_KR2, LinkURL_JP2); });
}

void ProfilePopup::Close() {
  contentUI->DeactivateProfilePopup();
}

}  // namespace kestrune
