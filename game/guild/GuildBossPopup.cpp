/*
 * Runs the guild boss window: it shows the damage ranking, opens the reward popup and starts a
 * fight for one ticket. Initialize prepares the lobby first and then asks for the ranking, whose
 * answer comes later and fills the lobby a second time.
 */
#include "game/guild/GuildBossPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/guild/Membership.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/net/HttpRequest.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

REGISTER(GuildBossPopup);

void GuildBossPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BeginPeriod();
  RankRewardPopup->object->Hide();
  Lobby->Initialize(GuildRaid::Boss);
  SetRankData();
  BindUIEventListener();
}

void GuildBossPopup::BindButtons() {
  Lobby->StartBtn->OnClick.Add(this, &GuildBossPopup::StartFight);
  RankRewardButton->OnClick.Add(this, [this] { RankRewardPopup->Open(); });
}

void GuildBossPopup::StartFight() {
  Root& root = *Root::Instance();
  // Checked before the ticket is touched, so a refusal here costs nothing.
  if (!MayFight()) return;
  if (!root.AddGuildBossTicket(-1, Contents::GUILD_BOSS)) return ShowItemInfo(Item::GuildBossTicket);
  Membership::RefreshNotices();
  root.LoadGuildBoss();
}

void GuildBossPopup::SetRankData() {
  ClearRanks();
  // Shows the cleared ranking at once, so that ranks of an earlier opening don't stay on display
  // while the request runs or after it fails.
  Lobby->SetRankItems(*this);
  Root::Instance()->HttpRequest->GetGuildBossRankers(Membership::Guild().id, false,
                                                     [this](const Json& rankers, bool ok) {
                                                       if (!ok) return;
                                                       ReadRanks(rankers, "boss_damage_amount");
                                                       Lobby->SetRankItems(*this);
                                                     });
}

void GuildBossPopup::Close() {
  contentUI->DeactivateGuildBossPopup();
}

void GuildBossPopup::Enter() {
  contentUI->ActivateGuildBossPopup();
}

}  // namespace kestrune
