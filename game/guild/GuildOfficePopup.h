#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

class GuildData;
struct GuildMemberData;

// Finding, founding and running a guild: one of three panels, and small popups over it.
class GuildOfficePopup : public ContentWindow {
  CONTENT(GuildOfficePopup);

 public:
  static GuildOfficePopup& Instance();

  FIELD(Ref<class GuildList>, GuildList);
  FIELD(Ref<class GuildCreate>, GuildCreate);
  FIELD(Ref<class MyGuildInfo>, MyGuildInfo);
  FIELD(Ref<class GuildInfoPopup>, GuildInfoPopup);
  FIELD(Ref<class GuildMemberInfoPopup>, GuildMemberInfoPopup);
  FIELD(Ref<class GuildSearchPopup>, GuildSearchPopup);
  FIELD(Ref<class GuildNoticeChangePopup>, GuildNoticeChangePopup);
  FIELD(Ref<class GuildMarkChangePopup>, GuildMarkChangePopup);

  void Initialize(Ref<ContentUI> content);
  void ActivateGuildList();
  void ActivateGuildCreate();
  void ActivateMyGuild();

 private:
  void DeactivateAll();
  void Close() override;
};

}  // namespace kestrune
