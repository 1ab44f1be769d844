#include "game/guild/office/GuildNoticeChangePopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/net/HttpRequest.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildNoticeChangePopup);

void GuildNoticeChangePopup::Initialize() {
  Open();
  NoticeInput->Clear();
}

void GuildNoticeChangePopup::BindButtons() {
  ChagneBtn->OnClick.Add(this, &GuildNoticeChangePopup::Change);
}

void GuildNoticeChangePopup::Change() {
  constexpr int ChangedText = 102012;
  const GuildData& guild = Membership::Guild();
  const std::string notice = NoticeInput->Typed();
  Root::Instance()->HttpRequest->EditGuild(guild.id, guild.Flag, guild.Emblem, notice, [this, notice](bool ok) {
    Toast(ok ? ChangedText : Texts::TryAgain);
    if (!ok) return;
    Membership::Guild().Notice = notice;
    GuildOfficePopup::Instance().MyGuildInfo->Refresh();
    Close();
  });
}

}  // namespace kestrune
