#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildMemberData.h"

namespace kestrune {

// A channel, and the player's character on it.
struct ChannelUserData : ChannelData {
  std::optional<GuildMemberData> user;
};

// A row of the channel window: the character where there is one, else the channel's name and crowd.
class LastLoginItem : public Component {
  CONTENT(LastLoginItem);

 public:
  FIELD(Ref<class Image>, HeroClassIcon);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, ChannelIdx);
  FIELD(Ref<class Label>, ServerName);
  FIELD(Ref<class Label>, Complexity);
  FIELD(Ref<Object>, UserProfile);
  FIELD(Ref<Object>, ServerInfo);
  FIELD(Ref<class Button>, LastLoginSelectButton);
  FIELD(Ref<class Button>, ServerListSelectButton);
  // Marks the channel that is being played.
  FIELD(Ref<Object>, Current);

  void Initialize(const ChannelUserData& entry);
  void doButtonChangeChannel();
  void OnCreate() override;

 private:
  ChannelData channel;
};

}  // namespace kestrune
