#pragma once

#include "engine/scene/Component.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {

// One guild of the office's list.
class GuildListItem : public Component {
  CONTENT(GuildListItem);

 public:
  FIELD(Ref<class Label>, MemberCount);
  FIELD(Ref<class Label>, GuildLevel);
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Image>, Flag);
  FIELD(Ref<class Image>, Emblem);
  FIELD(Ref<class Button>, JoinBtn);

  void Initialize(Held<GuildData> guild);
  void OnCreate() override;

 private:
  Held<GuildData> guildData;
};

}  // namespace kestrune
