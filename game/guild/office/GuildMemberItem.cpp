#include "game/guild/office/GuildMemberItem.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildMemberInfoPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildMemberItem);

namespace {

constexpr int MemberText = 102003, MasterText = 102004;
constexpr int NormalDeck = 0;

}  // namespace

void GuildMemberItem::OnCreate() {
  MemberInfoBtn->OnClick.Add(this, [this] {
    if (const GuildMemberData* member = Membership::Guild().GetMember(accountID))
      GuildOfficePopup::Instance().GuildMemberInfoPopup->Initialize(*member);
  });
  UserInfoBtn->OnClick.Add(
      this, [this] { ContentUI::Instance().ActivateUserInfoPopup(std::to_string(accountID), NormalDeck); });
}

void GuildMemberItem::Initialize(const GuildMemberData& member) {
  accountID = member.AccountID;
  const bool isMaster = member.MemberType == Membership::Master;
  GuildWidgets::ShowPlain(*Name, member.Nickname);
  Point->SetText(std::to_string(member.Point));
  MemberType->SetText(LocalizedText(isMaster ? MasterText : MemberText));
  MemberTypeIcon->SetShown(isMaster);
  LastLoginTime->SetText(GuildWidgets::TimeSince(member.LastLoginTime));
  MemberInfoBtn->object->SetShown(Membership::IsMaster() || Membership::IsPlayer(member));

  const int medal = Root::GetMembershipLevel(member.MembershipStar);
  MembershipMedal->object->SetShown(medal >= 1);
  if (medal >= 1) MembershipMedal->Set("idle_" + std::to_string(medal), true);
}

}  // namespace kestrune
