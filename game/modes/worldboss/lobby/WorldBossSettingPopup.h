#pragma once

#include <cstdint>
#include <vector>

#include "game/ui/RankedLobby.h"

namespace kestrune {

// The way into the fight with the world boss: tickets, deck, ranks and rewards. Both rank lists are loaded before it
// opens.
class WorldBossSettingPopup : public RankedLobby {
  CONTENT(WorldBossSettingPopup);

 public:
  FIELD(Ref<class CustomizeCharacter>, MyCharacterAnim);
  FIELD(std::vector<Ref<class DeckSlot>>, WorldBossUnitSlots);
  FIELD(std::vector<Ref<class DeckSlot>>, WorldBossSkillSlots);
  FIELD(std::vector<Ref<class TopRank>>, TopRankers);
  FIELD(Ref<class UIWorldBossRankItem>, MyRankItem);
  FIELD(Ref<class WorldBossSetting>, WorldBossSetting);
  FIELD(Ref<class WorldBossRankPopup>, WorldBossRankPopup);
  FIELD(Ref<class WorldBossRewardPopup>, RewardPopup);
  FIELD(Ref<class WorldBossServerRewardPopup>, ServerRewardPopup);
  FIELD(Ref<class Label>, WorldBossTicket);
  FIELD(Ref<class Button>, PlayBtn);
  FIELD(Ref<class Button>, SettingBtn);
  FIELD(Ref<class Button>, RankBtn);
  FIELD(Ref<class Button>, RewardBtn);
  FIELD(std::vector<Ref<class Button>>, ServerRewardBtns);
  FIELD(Ref<class Label>, ServerDamage);
  FIELD(Ref<class Image>, ServerDamageGauge);
  FIELD(Ref<Object>, SettingDot);
  FIELD(Ref<class Countdown>, WorldBossTimer);
  FIELD(Ref<class Countdown>, WorldBossWeeklyTimer);

  void Initialize(Ref<ContentUI> content);
  void UpdateWorldBossServerDamage(std::int64_t damage);
  void ChangeWorldBossTicket(int ticket);
  void SetWorldBossUnitSlot();
  void SetWorldBossSkillSlot();
  void CheckSettingDot();
  void ActivateSetting(int tab);
  void DeactivateSettingPopup();
  void ActivateServerReward();
  static bool IsAllSkillEmpty();
  static bool IsAllDragonEmpty();

 private:
  void BindButtons() override;
  void Close() override;
  void Enter() override;
  void ShowDeck();
  void Play();
};

}  // namespace kestrune
