#pragma once

#include "game/net/requests/GuildData.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// A guild of the list, with the button that joins it.
class GuildInfoPopup : public SubPopup {
  CONTENT(GuildInfoPopup);

 public:
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Label>, MemberCount);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Notice);
  FIELD(Ref<class Image>, Emblem);
  FIELD(Ref<class Image>, Flag);
  FIELD(Ref<class Button>, JoinBtn);

  void Initialize(Held<GuildData> guild);

 private:
  void BindButtons() override;
  void Join();

  Held<GuildData> guildData;
};

}  // namespace kestrune
