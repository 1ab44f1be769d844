#include "game/guild/office/GuildInfoPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildRefusal.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildInfoPopup);

namespace {

constexpr int JoinText = 102002;

}  // namespace

void GuildInfoPopup::Initialize(Held<GuildData> guild) {
  guildData = guild;
  Open();
  GuildWidgets::ShowPlain(*GuildName, guild->Name);
  GuildWidgets::ShowPlain(*Notice, guild->Notice, GuildWidgets::NoticeLength);
  MemberCount->SetText(FormatText("{0} / {1}", guild->MemberCount, Membership::MaxMembers));
  GuildWidgets::ShowLevel(*Level, guild->Exp);
  GuildWidgets::ShowMark(*Flag, *Emblem, guild->Flag, guild->Emblem);
}

void GuildInfoPopup::BindButtons() {
  JoinBtn->OnClick.Add(this, [this] {
    if (guildData->MemberCount >= Membership::MaxMembers) return Toast(Texts::GuildFull);
    Confirm(Localized(JoinText), {this, [this] { Join(); }});
  });
}

void GuildInfoPopup::Join() {
  Root::Instance()->HttpRequest->JoinGuild(guildData->id, [this, guild = guildData](bool ok, int result, int) {
    Close();
    if (!ok) return Toast(GuildRefusal::TextOf(result));
    // What the list knows stands in until the guild's page has loaded the rest.
    GuildInfo& info = *Root::Instance()->GuildInfo;
    info.MyGuildData = Held<GuildData>::Make(*guild);
    info.MyGuildMemberType = Membership::Member;
    GuildOfficePopup::Instance().ActivateMyGuild();
    Membership::AnnounceChange();
  });
}

}  // namespace kestrune
