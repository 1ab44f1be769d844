#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The guild office's page about the player's own guild.
class MyGuildInfo : public Component {
  CONTENT(MyGuildInfo);

 public:
  FIELD(Ref<class GuildHeader>, Header);
  FIELD(Ref<class Button>, MarkEditButton);
  FIELD(Ref<class Button>, NoticeEditButton);
  FIELD(Ref<class Label>, GuildNotice);
  FIELD(Ref<class Label>, MemberCount);
  FIELD(Ref<class Template>, GuildMemberPrefab);
  FIELD(Ref<class ScrollView>, MemberScroll);

  std::vector<Ref<class GuildMemberItem>> GuildMemberList;

  // Shows what is known of the guild, and asks the server for its present state.
  void Initialize();
  void Refresh();
  void SetMemberCount(int count);
  void UpdateGuildMemberItems();

  void OnCreate() override;
};

}  // namespace kestrune
