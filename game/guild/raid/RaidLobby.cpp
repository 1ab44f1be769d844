#include "game/guild/raid/RaidLobby.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/guild/raid/GuildDungeonRankItem.h"
#include "game/guild/raid/GuildSettingPopup.h"
#include "game/guild/raid/RaidRanking.h"
#include "game/modes/deck/DeckSlot.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RaidLobby);

const GuildRaid GuildRaid::Dungeon{.team = {.Skills = &UserData::GuildSkillList,
                                            .Coworkers = &UserData::GuildCoworkerList,
                                            .Dragon = &UserData::GuildDragonIdx,
                                            .SkillKey = {"GuildDungeonSkillSetting"},
                                            .CoworkerKey = {"GuildDungeonCoworkerSetting"},
                                            .DragonKey = {"GuildDungeonDragonSetting"}},
                                   .tickets = &UserData::GuildDungeonTicket,
                                   .onTicketChange = &Root::OnChangeGuildDungeonTicket};
const GuildRaid GuildRaid::Boss{.team = {.Skills = &UserData::GuildBossSkillList,
                                         .Coworkers = &UserData::GuildBossCoworkerList,
                                         .Dragon = &UserData::GuildBossDragonIdx,
                                         .SkillKey = {"GuildBossSkillSetting"},
                                         .CoworkerKey = {"GuildBossCoworkerSetting"},
                                         .DragonKey = {"GuildBossDragonSetting"}},
                                .tickets = &UserData::GuildBossTicket,
                                .onTicketChange = &Root::OnChangeGuildBossTicket};

void RaidLobby::Initialize(const GuildRaid& served) {
  if (!std::exchange(raid, &served)) BindButtons();
  SettingPopup->object->Hide();
  raid->team.FollowMain();
  MyCharacterAnim->SetCustomAttachment(WornCostumes());
  ShowTeam();
  ChangeTicket((*Root::Instance()->UserData).*raid->tickets);
}

void RaidLobby::BindButtons() {
  const auto opens = [this](Button& button, DeckPart tab) {
    button.OnClick.Add(this, [this, tab] { SettingPopup->Initialize(raid->team, int(tab)); });
  };
  opens(*SettingBtn, DeckPart::Skills);
  for (const Ref<DeckSlot>& slot : GuildSkillSlots) opens(*slot->Button, DeckPart::Skills);
  for (const Ref<DeckSlot>& slot : GuildUnitSlots)
    opens(*slot->Button, slot == GuildUnitSlots.front() ? DeckPart::Dragon : DeckPart::Coworkers);
  SettingPopup->OnDeckChange.Add(this, &RaidLobby::ShowTeam);
  (Root::Instance()->*raid->onTicketChange).Add(this, &RaidLobby::ChangeTicket);
}

void RaidLobby::ShowTeam() {
  ShowCards(GuildSkillSlots, raid->team, DeckPart::Skills);
  ShowUnits(GuildUnitSlots, raid->team);
}

void RaidLobby::ChangeTicket(int ticket) {
  Ticket->SetText(FormatText("{0}/2", ticket));
  StartDot->SetShown(ticket > 0);
}

void RaidLobby::SetRankItems(const RaidRanking& ranking) {
  const auto& ranks = ranking.RankDatas;
  RankItems = ShowEntries<GuildDungeonRankItem>(*RankScroll->Content->object, *GuildDungeonRankPrefab, ranks.size());
  for (std::size_t i = 0; i < ranks.size(); ++i)
    RankItems[i]->Initialize(*ranks[i], ranks[i].Get() == ranking.MyRankData.Get());
  NoRank->SetShown(ranks.empty());
  RankScroll->SetVerticalPosition(1);
}

}  // namespace kestrune
