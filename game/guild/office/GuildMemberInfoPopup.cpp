#include "game/guild/office/GuildMemberInfoPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildMemberItem.h"
#include "game/guild/office/GuildRefusal.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildMemberInfoPopup);

namespace {

constexpr int LeaveText = 102005, DelegateText = 102006, ExpelText = 102007, LeftText = 102008, ExpelledText = 102009,
              DelegatedText = 102010;

}  // namespace

void GuildMemberInfoPopup::Initialize(const GuildMemberData& member) {
  accountID = member.AccountID;
  Open();
  Member->Initialize(member);
  Member->MemberInfoBtn->object->Hide();
  const bool isPlayer = Membership::IsPlayer(member);
  const bool isOtherMember = member.MemberType == Membership::Member && !isPlayer;
  DelegateBtn->object->SetShown(isOtherMember);
  WithDrawBtn->object->SetShown(isOtherMember);
  LeaveBtn->object->SetShown(isPlayer);
}

void GuildMemberInfoPopup::BindButtons() {
  const auto ask = [this](Button& button, int question, void (GuildMemberInfoPopup::*step)()) {
    button.OnClick.Add(this, [=, this] { Confirm(Localized(question), {this, [=, this] { (this->*step)(); }}); });
  };
  ask(*DelegateBtn, DelegateText, &GuildMemberInfoPopup::Delegate);
  ask(*WithDrawBtn, ExpelText, &GuildMemberInfoPopup::Expel);
  ask(*LeaveBtn, LeaveText, &GuildMemberInfoPopup::Leave);
}

void GuildMemberInfoPopup::Delegate() {
  const int guild = Membership::Guild().id, target = accountID;
  Root::Instance()->HttpRequest->DelegateGuildMaster(guild, target, [this, guild, target] {
    const Root& root = *Root::Instance();
    root.HttpRequest->SendLog("DelegateGuildMaster", Json::MakeList({std::to_string(guild), std::to_string(target)}),
                              root.TimeManager->NowTime, GameLog::DelegateGuildMaster);
    Toast(DelegatedText);
    root.GuildInfo->MyGuildMemberType = Membership::Member;
    for (GuildMemberData& member : Membership::Guild().MemberDatas)
      member.MemberType = member.AccountID == target ? Membership::Master : Membership::Member;
    GuildOfficePopup::Instance().MyGuildInfo->Refresh();
    Close();
  });
}

void GuildMemberInfoPopup::Expel() {
  Root::Instance()->HttpRequest->WithdrawGuildMember(
      Membership::Guild().id, accountID, [this, target = accountID](int result) {
        Close();
        if (result != 0) return Toast(GuildRefusal::TextOf(result));
        Toast(ExpelledText);
        GuildData& guild = Membership::Guild();
        std::erase_if(guild.MemberDatas, [&](const GuildMemberData& member) { return member.AccountID == target; });
        guild.MemberCount = int(guild.MemberDatas.size());
        OnScreen::ShowGuildMembers(guild);
      });
}

void GuildMemberInfoPopup::Leave() {
  Root::Instance()->HttpRequest->LeaveGuild(Membership::Guild().id, [this](int result) {
    if (result == 0 || result == GuildRefusal::MasterCannotLeave) Close();
    if (result != 0) return Toast(GuildRefusal::TextOf(result));
    Root::Instance()->GuildInfo = Held<GuildInfo>::Make();
    if (IsOpen(ContentUI::Instance().GuildOfficePopup)) ContentUI::Instance().DeActivateGuildOfficePopup();
    Membership::AnnounceChange();
    Toast(LeftText);
  });
}

}  // namespace kestrune
