#include "game/guild/office/MyGuildInfo.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/guild/GuildHeader.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildMarkChangePopup.h"
#include "game/guild/office/GuildMemberItem.h"
#include "game/guild/office/GuildNoticeChangePopup.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(MyGuildInfo);

void MyGuildInfo::OnCreate() {
  MarkEditButton->OnClick.Add(this, [] { GuildOfficePopup::Instance().GuildMarkChangePopup->Initialize(); });
  NoticeEditButton->OnClick.Add(this, [] { GuildOfficePopup::Instance().GuildNoticeChangePopup->Initialize(); });
}

void MyGuildInfo::Initialize() {
  Refresh();
  const int id = Membership::Guild().id;
  Root::Instance()->HttpRequest->LoadMyGuildInfo(id, [this, id](int result, Held<GuildData> guild) {
    // The player may have left the guild while the answer was under way.
    if (Membership::Guild().id != id) return;
    if (Membership::TakeReply(result, guild)) {
      if (object->IsShownInTree()) Root::Instance()->HUD->SetGuildProfile(guild.Get());
      Refresh();
    } else if (!Membership::HasGuild()) {
      GuildOfficePopup::Instance().ActivateGuildList();
    }
  });
}

void MyGuildInfo::Refresh() {
  const GuildData& guild = Membership::Guild();
  Header->Show(guild);
  GuildWidgets::ShowPlain(*GuildNotice, guild.Notice, GuildWidgets::NoticeLength);
  MarkEditButton->object->SetShown(Membership::IsMaster());
  NoticeEditButton->object->SetShown(Membership::IsMaster());
  SetMemberCount(int(guild.MemberDatas.size()));
  UpdateGuildMemberItems();
  MemberScroll->SetVerticalPosition(1);
}

void MyGuildInfo::SetMemberCount(int count) {
  MemberCount->SetText(FormatText("{0}/{1}", count, Membership::MaxMembers));
}

void MyGuildInfo::UpdateGuildMemberItems() {
  const std::vector<GuildMemberData>& members = Membership::Guild().MemberDatas;
  GuildMemberList = ShowEntries<GuildMemberItem>(*MemberScroll->Content->object, *GuildMemberPrefab, members.size());
  for (std::size_t i = 0; i < members.size(); ++i) GuildMemberList[i]->Initialize(members[i]);
}

}  // namespace kestrune
