#include "game/guild/office/GuildSearchPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/office/GuildList.h"
#include "game/net/HttpRequest.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildSearchPopup);

void GuildSearchPopup::Initialize() {
  Open();
  GuildName->Clear();
}

void GuildSearchPopup::BindButtons() {
  SearchBtn->OnClick.Add(this, &GuildSearchPopup::Search);
}

void GuildSearchPopup::Search() {
  Root::Instance()->HttpRequest->SearchGuild(GuildName->Typed(), [this](bool ok, const Json& guilds) {
    if (!ok) return Toast(Texts::BadGuildName);
    GuildOfficePopup::Instance().GuildList->SetSearchGuildDatas(guilds);
    Close();
  });
}

}  // namespace kestrune
