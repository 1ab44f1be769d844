#include "game/guild/office/GuildMarkChangePopup.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildMarkPicker.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/OpenDeed.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildMarkChangePopup);

namespace {

constexpr int ChangedText = 102013, ChangeText = 102014;

}  // namespace

void GuildMarkChangePopup::Initialize() {
  Open();
  GuildMark->Reset(Membership::Guild().Flag, Membership::Guild().Emblem);
}

void GuildMarkChangePopup::BindButtons() {
  ChangeBtn->OnClick.Add(this, [this] {
    if (Root::Instance()->UserData->Dia < GuildDeeds::MarkPrice) return Toast(Texts::NotEnough);
    const GuildData& guild = Membership::Guild();
    if (GuildMark->SelectedFlag == guild.Flag && GuildMark->SelectedEmblem == guild.Emblem) return Toast(Texts::Owned);
    Confirm(Localized(ChangeText), {this, [this] { Change(); }});
  });
}

void GuildMarkChangePopup::Change() {
  const GuildData& guild = Membership::Guild();
  const int flag = GuildMark->SelectedFlag, emblem = GuildMark->SelectedEmblem;
  GuildDeeds::BeginMark(flag, emblem);
  Root::Instance()->HttpRequest->EditGuild(guild.id, flag, emblem, guild.Notice, [this, flag, emblem](bool ok) {
    Toast(ok ? ChangedText : Texts::TryAgain);
    if (!ok) return OpenDeed::GuildMark.Forget();
    Membership::Guild().Flag = flag;
    Membership::Guild().Emblem = emblem;
    GuildDeeds::PayMark();
    GuildOfficePopup::Instance().MyGuildInfo->Refresh();
    if (HUD& hud = *Root::Instance()->HUD; hud.GuildProfile->IsShown()) hud.SetGuildProfile(&Membership::Guild());
    Close();
  });
}

}  // namespace kestrune
