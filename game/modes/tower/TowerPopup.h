#pragma once

#include <vector>

#include "game/ui/RankedLobby.h"

namespace kestrune {

struct TowerStageData;

// The lobby of the infinity tower. Whatever depends on the season is filled when the server's ranks arrive.
class TowerPopup : public RankedLobby {
  CONTENT(TowerPopup);

 public:
  TowerPopup() : RankedLobby(Lasts::OneWeek) {}

  FIELD(Ref<class Skeleton>, BGAnim);
  // All widgets; hidden during the entrance.
  FIELD(Ref<Object>, UIObjects);
  FIELD(Ref<class Countdown>, Timer);
  FIELD(Ref<class Label>, BestTowerFloor);
  FIELD(std::vector<Ref<class TopRank>>, TopRankers);
  FIELD(Ref<class TowerRankItem>, MyRankItem);

  // --- The floor to challenge, with its first two rewards and two of its enemies.
  FIELD(Ref<class Label>, Title);
  FIELD(std::vector<Ref<class Image>>, Rewards);
  FIELD(std::vector<Ref<class Label>>, RewardCount);
  FIELD(std::vector<Ref<class Skeleton>>, Enemies);
  FIELD(std::vector<Ref<class Label>>, EnemyLevels);

  // --- The gauge; one entry for each milestone.
  FIELD(Ref<class Image>, TowerPointRewardGauge);
  FIELD(std::vector<Ref<class Button>>, GaugeRewardBtn);
  FIELD(std::vector<Ref<Object>>, Locked);
  FIELD(std::vector<Ref<Object>>, RewardGet);
  FIELD(std::vector<Ref<class Label>>, MilestoneFloors);

  FIELD(Ref<class Button>, RankBtn);
  FIELD(Ref<class Button>, SettingBtn);
  FIELD(Ref<class Button>, ShopBtn);
  // Shown together with the tower's dot on the main screen, to lead the player on to the shop.
  FIELD(Ref<Object>, ShopDot);
  FIELD(Ref<class Button>, RewardBtn);
  FIELD(Ref<class TowerSettingPopup>, SettingPopup);
  FIELD(Ref<class TowerRankPopup>, RankPopup);
  FIELD(Ref<class TowerStorePopup>, StorePopup);
  FIELD(Ref<class TowerRewardPopup>, TowerRewardPopup);

  // 0 until the first answer.
  int challengeFloor = 0;

  void Initialize(Ref<ContentUI> content);
  void SetTowerPointGaugeRewardBtns(int myFloor);
  // Opens the gate, and then loads the challenge floor.
  void ActivateEntranceAnim();

  void OnHide() override;

 private:
  void BindButtons() override;
  void Close() override;
  void Enter() override;
  void SetRank();
  void ShowSeason();
  void SetReward(const TowerStageData& data);
  void SetEnemy(const TowerStageData& data);
  void ClaimMilestone(int milestone);
  void ReopenMilestones();
  void ActivateStore();

  // The entrance plays, and the floor has yet to be loaded.
  bool isEntering = false;
};

}  // namespace kestrune
