#include "game/social/channels/ChannelSelectPopup.h"

#include <algorithm>
#include <limits>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Profile.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ChannelSelectPopup);

namespace {

// In a live version, channels below this one are offered only to players who have a character there.
constexpr int FirstOpenChannel = 2;

GuildMemberData ReadCharacter(const Profile& profile) {
  constexpr std::size_t CombatPowerStat = 16;
  GuildMemberData character;
  character.AccountID = profile.AccountID;
  profile.ReadClass(character.HeroClass);
  profile.Read("PlayerLevel", character.PlayerLevel);
  profile.Read("Nickname", character.Nickname);
  profile.Read("Stat", character.Stat);
  if (character.Stat.size() > CombatPowerStat)
    character.CombatPower =
        int(std::clamp<double>(character.Stat[CombatPowerStat], 0, std::numeric_limits<int>::max()));
  return character;
}

void ShowRows(ScrollView& list, Template& source, const std::vector<const ChannelUserData*>& entries) {
  const auto rows = ShowEntries<LastLoginItem>(*list.Content->object, source, entries.size());
  for (std::size_t index = 0; index < rows.size(); ++index) rows[index]->Initialize(*entries[index]);
}

}  // namespace

void ChannelSelectPopup::Initialize(Ref<ContentUI> content, const std::vector<AccountData>& accounts,
                                    const Json& players) {
  contentUI = content;
  ChannelDatas.clear();
  for (const ChannelData& channel : Root::Instance()->RemoteData->ChannelDatas) ChannelDatas.push_back({channel, {}});
  for (const Json& player : players.Items()) {
    const Profile profile(player);
    const auto account = std::ranges::find(accounts, profile.AccountID, &AccountData::AccountID);
    if (account == accounts.end()) continue;
    const auto entry = std::ranges::find(ChannelDatas, account->Channel, &ChannelData::ID);
    if (entry != ChannelDatas.end()) entry->user = ReadCharacter(profile);
  }
  FillLists();
  BindUIEventListener();
}

void ChannelSelectPopup::FillLists() {
  const Root& root = *Root::Instance();
  ServerIdxText->SetText(root.UserData->GetAccountInfo(UserData::AccountInfoType::Channel));
  std::vector<const ChannelUserData*> played, offered;
  for (const ChannelUserData& entry : ChannelDatas) {
    if (entry.user) played.push_back(&entry);
    if (entry.ID >= 0 && (entry.user || entry.ID >= FirstOpenChannel || root.RemoteData->IsTestVersion()))
      offered.push_back(&entry);
  }
  ShowRows(*LastLoginScrollRect, *LastLoginPrefab, played);
  ShowRows(*ServerListScrollRect, *LastLoginPrefab, offered);
}

void ChannelSelectPopup::doButtonTap(int idx) {
  if (std::exchange(nTap, idx) == idx) return;
  SelectTab({lastLoginBtn, serverListBtn}, idx);
  LastLoginScrollRect->object->SetShown(idx == 0);
  ServerListScrollRect->object->SetShown(idx == 1);
  (idx == 0 ? LastLoginScrollRect : ServerListScrollRect)->SetVerticalPosition(1);
}

void ChannelSelectPopup::BindButtons() {
  lastLoginBtn->OnClick.Add(this, [this] { doButtonTap(0); });
  serverListBtn->OnClick.Add(this, [this] { doButtonTap(1); });
}

void ChannelSelectPopup::Close() {
  contentUI->DeactivateChannelPopup();
}

}  // namespace kestrune
