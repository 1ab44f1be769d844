#include "game/guild/GuildMap.h"

#include <algorithm>
#include <optional>

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/GuildStoreData.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildMemberAnimation.h"
#include "game/guild/Membership.h"
#include "game/net/ContentLocks.h"
#include "game/net/RemoteData.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/town/folk/TownMoveCharacter.h"
#include "game/town/village/VillageNPC.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildMap);

namespace {

constexpr float AppearSeconds = 0.18f;

struct Appearance {
  Ref<GuildMemberAnimation> avatar;
  std::vector<CustomSetting> costumes;
  std::optional<std::string> nickname;
};

Routine AppearInTurn(std::vector<Appearance> appearances) {
  for (const auto& [avatar, costumes, nickname] : appearances) {
    co_await RealSeconds{AppearSeconds};
    avatar->object->Show();
    avatar->SetCustomAttachment(costumes);
    if (nickname) avatar->UpdateNickName(*nickname);
    TownMoveCharacter::StartAll(*avatar->object);
    avatar->ActivateSpeech();
  }
}

}  // namespace

void GuildMap::OnCreate() {
  GuildOfficeBtn->OnClick.Add(this, [] {
    ContentUI::Instance().ActivateGuildOffice();
    Village::Instance()->ActivateNoguildDot(false);
  });
  GuildDungeonBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateGuildDungeonPopup(false); });
  GuildBossBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateGuildBossPopup(); });
  const auto forMembers = [this](Button& button, void (ContentUI::*open)()) {
    button.OnClick.Add(this, [open] {
      if (Membership::Require()) (ContentUI::Instance().*open)();
    });
  };
  forMembers(*GuildDonateBtn, &ContentUI::ActivateGuildDonatePopup);
  forMembers(*GuildShopBtn, &ContentUI::ActivateGuildStore);
  forMembers(*GuildRankBtn, &ContentUI::ActivateGuildRankPopup);
}

void GuildMap::Initialize() {
  TownMoveCharacter::StartAll(*object);
  ActivateGuildSpeech();
  UpdateNotice();
}

bool GuildMap::HasOfferWithinReach() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const int level = Membership::Guild().GetGuildLevel();
  for (const GuildStoreData& offer : root.GameData->TableDataDic<GuildStoreData>()) {
    const auto bought = user.GuildStoreBuyCountDic.find(offer.ID);
    const int count = bought == user.GuildStoreBuyCountDic.end() ? 0 : bought->second;
    if (offer.Price <= user.GuildCoin && offer.GuildLevel <= level && count < offer.Limit) return true;
  }
  return false;
}

void GuildMap::UpdateNotice() {
  const Root& root = *Root::Instance();
  const bool isMember = Membership::HasGuild();
  GuildDonateNotice->SetShown(isMember && GuildDonationPopup::LooksAffordable());
  GuildDungeonNotice->SetShown(isMember && !IsLockedByServer(&RemoteData::GuildDungeonLock) &&
                               root.UserData->GuildDungeonTicket > 0);
  GuildShopNotice->SetShown(isMember && HasOfferWithinReach());
  GuildBossNotice->SetShown(isMember && !IsLockedByServer(&RemoteData::GuildBossLock) &&
                            root.UserData->GuildBossTicket > 0);
}

void GuildMap::CheckNPCLocked() {
  for (const Ref<VillageNPC>& building : NPCs) building->CheckLocked();
}

void GuildMap::InitGuildMembers(const GuildData* guild) {
  StopRoutine(dressing);
  for (const Ref<GuildMemberAnimation>& avatar : GuildMemberAnims) {
    avatar->object->Hide();
    avatar->DeactivateNickname();
  }
  if (!object->IsShownInTree()) return;

  std::vector<Appearance> appearances;
  if (guild && !guild->MemberDatas.empty()) {
    for (std::size_t i = 0; i < std::min(guild->MemberDatas.size(), GuildMemberAnims.size()); ++i)
      if (const GuildMemberData& member = guild->MemberDatas[i]; !member.CostumeDic.empty())
        appearances.push_back({GuildMemberAnims[i], CostumesOf(member.CostumeDic), member.Nickname});
  } else {
    for (std::size_t i = 0; i < GuildMemberAnims.size() / 2; ++i)
      appearances.push_back({GuildMemberAnims[i], GuildMemberAnims[i]->CustomSets, std::nullopt});
  }
  dressing = StartRoutine(AppearInTurn(std::move(appearances)));
}

void GuildMap::ActivateGuildSpeech() {
  for (const Ref<GuildMemberAnimation>& avatar : GuildMemberAnims)
    if (avatar->object->IsShownInTree()) avatar->ActivateSpeech();
}

}  // namespace kestrune
