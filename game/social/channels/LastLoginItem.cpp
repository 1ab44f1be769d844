#include "game/social/channels/LastLoginItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/social/account/Leaving.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/RankWidgets.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(LastLoginItem);

constexpr int DefaultChannelText = 69011, FirstCrowdText = 104001, MoveToChannelText = 104012;

void LastLoginItem::OnCreate() {
  LastLoginSelectButton->OnClick.Add(this, &LastLoginItem::doButtonChangeChannel);
  ServerListSelectButton->OnClick.Add(this, &LastLoginItem::doButtonChangeChannel);
}

void LastLoginItem::Initialize(const ChannelUserData& entry) {
  channel = entry;
  ChannelIdx->SetText(entry.ID == -1 ? Localized(DefaultChannelText) : std::to_string(entry.ID));
  UserProfile->SetShown(entry.user.has_value());
  ServerInfo->SetShown(!entry.user);
  if (entry.user) {
    Nickname->SetText(entry.user->Nickname);
    SetLevelText(*Level, entry.user->PlayerLevel);
    CombatPower->SetText(std::to_string(entry.user->CombatPower));
    HeroClassIcon->Sprite = ClassPicture(int(entry.user->HeroClass));
  } else {
    ServerName->SetText(LocalizedText(entry.NameID));
    Complexity->SetText(LocalizedText(FirstCrowdText + std::clamp(entry.Complexity, 0, 2)));
  }
  const bool isCurrent = entry.ID == Root::Instance()->UserData->GetChannel();
  Current->SetShown(isCurrent);
  LastLoginSelectButton->object->SetShown(!isCurrent);
  ServerListSelectButton->object->SetShown(!isCurrent);
}

void LastLoginItem::doButtonChangeChannel() {
  Confirm(Localized(MoveToChannelText, LocalizedText(channel.NameID)), [id = channel.ID] {
    LeaveAccount(
        [id](UserData& state) { state.SetAccountInfo(UserData::AccountInfoType::Channel, std::to_string(id)); });
  });
}

}  // namespace kestrune
