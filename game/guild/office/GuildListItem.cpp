#include "game/guild/office/GuildListItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildInfoPopup.h"

namespace kestrune {

REGISTER(GuildListItem);

void GuildListItem::OnCreate() {
  JoinBtn->OnClick.Add(this, [this] { GuildOfficePopup::Instance().GuildInfoPopup->Initialize(guildData); });
}

void GuildListItem::Initialize(Held<GuildData> guild) {
  guildData = guild;
  GuildWidgets::ShowPlain(*GuildName, guild->Name);
  MemberCount->SetText(FormatText("{0} / {1}", guild->MemberCount, Membership::MaxMembers));
  GuildWidgets::ShowLevel(*GuildLevel, guild->Exp);
  GuildWidgets::ShowMark(*Flag, *Emblem, guild->Flag, guild->Emblem);
}

}  // namespace kestrune
