#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/modes/deck/ModeDeck.h"

namespace kestrune {

class Root;
struct RaidRanking;

// What tells the two raids' lobbies apart.
struct GuildRaid {
  ModeDeck team;
  int UserData::* tickets;
  Event<int> Root::* onTicketChange;

  static const GuildRaid Dungeon, Boss;
};

// What the lobbies of both raids show: the hero with the raid's team, the ranking, the tickets and the start button.
class RaidLobby : public Component {
  CONTENT(RaidLobby);

 public:
  // The dragon, then the coworkers.
  FIELD(std::vector<Ref<class DeckSlot>>, GuildUnitSlots);
  FIELD(std::vector<Ref<class DeckSlot>>, GuildSkillSlots);
  FIELD(Ref<class CustomizeCharacter>, MyCharacterAnim);
  FIELD(Ref<class Label>, Ticket);
  FIELD(Ref<class Button>, SettingBtn);
  FIELD(Ref<class Button>, StartBtn);
  FIELD(Ref<Object>, StartDot);
  // It covers the screen, so it lies beside the window that holds the lobby.
  OPTIONAL_FIELD(Ref<class GuildSettingPopup>, SettingPopup);
  FIELD(Ref<class Template>, GuildDungeonRankPrefab);
  FIELD(Ref<class ScrollView>, RankScroll);
  FIELD(Ref<Object>, NoRank);

  std::vector<Ref<class GuildDungeonRankItem>> RankItems;

  // A lobby serves one raid for all its life.
  void Initialize(const GuildRaid& served);
  void SetRankItems(const RaidRanking& ranking);

 private:
  void BindButtons();
  void ShowTeam();
  void ChangeTicket(int ticket);

  const GuildRaid* raid = nullptr;
};

}  // namespace kestrune
