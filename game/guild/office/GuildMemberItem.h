#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct GuildMemberData;

// One member: a row of the guild's page, and the head of the member's popup, which has no buttons.
class GuildMemberItem : public Component {
  CONTENT(GuildMemberItem);

 public:
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, LastLoginTime);
  FIELD(Ref<class Label>, Point);
  FIELD(Ref<class Label>, MemberType);
  FIELD(Ref<Object>, MemberTypeIcon);
  FIELD(Ref<class Button>, MemberInfoBtn);
  FIELD(Ref<class Button>, UserInfoBtn);
  FIELD(Ref<class Skeleton>, MembershipMedal);

  void Initialize(const GuildMemberData& member);
  void OnCreate() override;

 private:
  int accountID = 0;
};

}  // namespace kestrune
