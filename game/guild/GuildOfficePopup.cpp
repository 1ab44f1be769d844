#include "game/guild/GuildOfficePopup.h"

#include "game/guild/Membership.h"
#include "game/guild/office/GuildCreate.h"
#include "game/guild/office/GuildInfoPopup.h"
#include "game/guild/office/GuildList.h"
#include "game/guild/office/GuildMarkChangePopup.h"
#include "game/guild/office/GuildMemberInfoPopup.h"
#include "game/guild/office/GuildNoticeChangePopup.h"
#include "game/guild/office/GuildSearchPopup.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildOfficePopup);

GuildOfficePopup& GuildOfficePopup::Instance() {
  return *ContentUI::Instance().GuildOfficePopup;
}

void GuildOfficePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  Membership::HasGuild() ? ActivateMyGuild() : ActivateGuildList();
  BindUIEventListener();
}

void GuildOfficePopup::ActivateGuildList() {
  DeactivateAll();
  GuildList->object->Show();
  GuildList->ShowRecommendedGuildList();
}

void GuildOfficePopup::ActivateGuildCreate() {
  DeactivateAll();
  GuildCreate->object->Show();
  GuildCreate->Initialize();
}

void GuildOfficePopup::ActivateMyGuild() {
  DeactivateAll();
  MyGuildInfo->object->Show();
  MyGuildInfo->Initialize();
}

void GuildOfficePopup::DeactivateAll() {
  for (Object* part : {GuildList->object, GuildCreate->object, MyGuildInfo->object, GuildInfoPopup->object,
                       GuildMemberInfoPopup->object, GuildSearchPopup->object, GuildNoticeChangePopup->object,
                       GuildMarkChangePopup->object})
    part->Hide();
}

void GuildOfficePopup::Close() {
  contentUI->DeActivateGuildOfficePopup();
}

}  // namespace kestrune
