#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class Player;

// The overlay of a battle: stage name, timer, boss bar, banners, scores.
class StageUI : public Component {
  CONTENT(StageUI);

 public:
  // These ask whether to leave the battle.
  FIELD(Ref<class Button>, DungeonBtn);
  FIELD(Ref<class Button>, PVPExitBtn);
  FIELD(Ref<Object>, DieMessage);
  FIELD(Ref<Object>, ChallengeStageBtn);
  FIELD(Ref<Object>, StageRuneUI);
  FIELD(Ref<Object>, MyTeamRuneUI);
  FIELD(Ref<Object>, EnemyTeamRuneUI);
  FIELD(Ref<Object>, TowerFloor);
  FIELD(Ref<Object>, StageTimerObj);
  FIELD(Ref<Object>, AncientDragonGaugeObj);
  FIELD(Ref<Object>, DragonLaserGaugeObj);

  int DungeonTimeScale = 1, PVPTimeScale = 1, PVPCamMod = 1;
  double DungeonGoldEarning = 0;

  void ResetStageUI();
  void UpdateStageSection(int number);
  void SetDungeonLevel(std::string text);

  void StartStageTimer(int seconds, Action timeOutAction);
  void StopStageTimer();

  void ActivateBossIntro(std::string name);
  void DeactivateBossIntro();
  void ActivateBossTip(std::string text);
  void DeactivateBossTip();
  void SetBossHealthUI(Ref<Player> boss);
  void SetBossHealthFraction(Ref<Player> boss);
  void SetBossHealthFraction(float fraction);
  void DeactivateBossHealthUI();
  void ActivateBossHPEffect();
  void DeactivateAllTotemIndicator();

  void ActivateFight(Action action);
  void ActivateGoldDungeonClear(int level, Action action, double gold);
  void ActivateGuildDungeonClear(int level, double damage, Action action);
  void DeactivateResultUI();

  void ActivateGoldEarning(bool show);
  void UpdateGoldEarning(double gold);
  void UpdateDragonLaserGauge(float fill);
  void InitGuildBossRankItems();
  void UpdateMyGuildBossScore(double damage);
  void UpdateMyGuildDungeonScore(double damage);

  void SetPVPMyHPFraction(Ref<Player> hero);
  void SetPVPEnemyHPFraction(Ref<Player> hero);
  void SetTimeScaleForDungeon(int setting);
  void SetTimeScaleForPVP(int setting);
  void SetCamModForPVP(int mode);
};

}  // namespace kestrune
