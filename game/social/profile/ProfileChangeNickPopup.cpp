#include "game/social/profile/ProfileChangeNickPopup.h"

#include "engine/base/Setting.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/hero/costumes/Nickname.h"
#include "game/hud/HUD.h"
#include "game/hud/NicknameLabels.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/TimeManager.h"
#include "game/social/profile/ProfilePopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(ProfileChangeNickPopup);

namespace {

constexpr int BadCharacterText = 73003, BadLengthText = 100156;
constexpr int MinLength = 2, MaxLength = 8;
constexpr Setting<std::string> NicknameSetting{"nickname"};

// Works without the profile window, too: it may have been closed before the server's answer.
void TakeNickname(const std::string& before, const std::string& after) {
  const Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->NickChange, 1, UserData::DataType::UserInfo);
  // Other players read the name from the document of this topic.
  SaveManager::AddChangedDataType(UserData::DataType::Property);
  root.SaveManger->Save();
  NicknameSetting.Set(after);
  const HUD& hud = *root.HUD;
  ShowNickname();
  if (const Ref<ProfilePopup> profile = hud.ContentUI->ProfilePopup) {
    profile->Nickname->SetText(after);
    profile->CheckProfileDot();
  }
  root.HttpRequest->SendLog("NickChange", Json::MakeObject({{"After", after}, {"Before", before}}),
                            root.TimeManager->NowTime, GameLog::NickChange);
}

}  // namespace

void ProfileChangeNickPopup::Initialize() {
  prevNick = Root::Instance()->UserInfo->Nickname;
  Nickname->SetText(prevNick);
  Open();
}

void ProfileChangeNickPopup::Change() {
  const std::string name = NickNameFiled->Typed();
  if (HasSpecialText(name)) return Toast(BadCharacterText);
  const int length = TextLayout::CountCharacters(name);
  if (length < MinLength || length > MaxLength) return Toast(BadLengthText);
  Close();
  Root::Instance()->HttpRequest->ChangeNickname(name, [name, before = prevNick](bool ok, const std::string& message) {
    if (ok) return TakeNickname(before, name);
    Toast(message.find("already") != message.npos ? Texts::NameTaken : Texts::BadName);
  });
}

void ProfileChangeNickPopup::BindButtons() {
  ChangeNickBtn->OnClick.Add(this, &ProfileChangeNickPopup::Change);
}

}  // namespace kestrune
