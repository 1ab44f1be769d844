#include "game/guild/Membership.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildMap.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/net/requests/GuildInfo.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatPopup.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

Ref<GuildMap> ShownMap() {
  const Village* village = Village::Instance();
  return village && village->GuildMap->object->IsShown() ? village->GuildMap : Ref<GuildMap>();
}

}  // namespace

GuildData& Membership::Guild() {
  return *Root::Instance()->GuildInfo->MyGuildData;
}

bool Membership::HasGuild() {
  return Guild().id != 0;
}

bool Membership::IsMaster() {
  return Root::Instance()->GuildInfo->MyGuildMemberType == Master;
}

bool Membership::IsPlayer(const GuildMemberData& member) {
  return std::to_string(member.AccountID) ==
         Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
}

bool Membership::Require() {
  if (!HasGuild()) Inform(Localized(Texts::NoGuild));
  return HasGuild();
}

void Membership::AnnounceChange() {
  const Root& root = *Root::Instance();
  root.ChatManager->Disconnect();
  root.ChatManager->Connect();
  if (root.ChatManager->ChatPopup) root.ChatManager->ChatPopup->ClearGuild();
  RefreshNotices();
  const Ref<GuildMap> map = ShownMap();
  if (!map) return;
  root.HUD->SetGuildProfile(HasGuild() ? &Guild() : nullptr);
  map->CheckNPCLocked();
  map->InitGuildMembers(&Guild());
}

const GuildData* Membership::TakeReply(int result, Held<GuildData> guild) {
  GuildInfo& info = *Root::Instance()->GuildInfo;
  const bool hadGuild = HasGuild();
  const GuildData* loaded = info.TakeReply(result, guild);
  if (hadGuild && !HasGuild()) {
    info.MyGuildMemberType = 0;
    Guild().MemberDatas.clear();
    AnnounceChange();
  }
  if (loaded) RefreshNotices();
  return loaded;
}

void Membership::RefreshNotices() {
  if (const Ref<GuildMap> map = ShownMap()) map->UpdateNotice();
  CheckNotices({Notice::Guild});
}

}  // namespace kestrune
