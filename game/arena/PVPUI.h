#pragma once

#include <vector>

#include "game/battle/stage/PVPSet.h"
#include "game/modes/deck/ModeDeck.h"
#include "game/ui/RankedLobby.h"

namespace kestrune {

// The lobby of the arena. Its six popups lie inside it.
class PVPUI : public RankedLobby {
  CONTENT(PVPUI);

 public:
  PVPUI() : RankedLobby(Lasts::OneWeek) {}

  FIELD(std::vector<Ref<class TopRank>>, TopRanks);
  FIELD(Ref<class PVPRankItem>, MyRankItem);
  FIELD(Ref<class PVPLeagueTitle>, MyLeague);
  FIELD(Ref<class Countdown>, SeasonTime);
  FIELD(Ref<class Label>, PVPCoin);
  FIELD(Ref<class Label>, PVPTicket);
  FIELD(Ref<Object>, TicketObj);
  // Nothing fills it: tickets come back with the day, not by a timer.
  FIELD(Ref<Object>, PVPTimerObj);

  // --- The team. The first unit slot is the dragon's.
  FIELD(Ref<class CustomizeCharacter>, MyCharacterAnim);
  FIELD(std::vector<Ref<class Label>>, BonusStat);
  FIELD(std::vector<Ref<class DeckSlot>>, PVPUnitSlots);
  FIELD(std::vector<Ref<class DeckSlot>>, PVPSkillSlots);

  FIELD(Ref<class Button>, SettingBtn);
  FIELD(Ref<class Button>, RankButton);
  FIELD(Ref<class Button>, BattleButton);
  FIELD(Ref<class Button>, StoreButton);
  FIELD(Ref<class Button>, RewardButton);
  FIELD(Ref<class Button>, BattleRecordBtn);
  FIELD(Ref<Object>, SettingDot);
  FIELD(Ref<Object>, PVPShopNotice);
  FIELD(Ref<Object>, PVPPlayNotice);

  FIELD(Ref<class PVPSettingPopup>, SettingPopup);
  FIELD(Ref<class PVPRankPopup>, RankPopup);
  FIELD(Ref<class PVPBattleListPopup>, BattleListPopup);
  FIELD(Ref<class PVPStorePopup>, StorePopup);
  FIELD(Ref<class PVPRewardPopup>, RewardPopup);
  FIELD(Ref<class PVPBattleRecordPopup>, BattleRecordPopup);
  FIELD(std::vector<PVPSet>, DummyHeroSets);

  // --- The panel that tells of a new league.
  FIELD(Ref<Object>, LeagueUpdate);
  FIELD(Ref<class Skeleton>, LeagueUpgradeAnim);
  FIELD(Ref<class Skeleton>, LeagueDowngradeAnim);
  FIELD(Ref<class Label>, LeagueUpdateTitle);
  FIELD(Ref<class PVPLeagueTitle>, NewLeague);
  FIELD(Ref<class Button>, LeagueAnimCloseBtn);
  // The last battle has changed the league, which the lobby has yet to show.
  bool UpgradeLeague = false, DownGradeLeague = false;

  void Initialize(Ref<ContentUI> content);
  void ActivateSettingPopup(DeckPart tab);
  void ActivateStorePopup();
  void DeactivateBattleListPopup();
  void ChangePVPTicket(int count);
  void ChangePVPCoin(int coins);

 private:
  void BindButtons() override;
  void Close() override;
  void Enter() override;
  void SeedDeck();
  void ShowDeck();
  void ApplyBonusStat();
  void CheckArenaSettingDot();
  void SetLeagueUpdateAnim(int league);
  void PressBattle();
};

}  // namespace kestrune
