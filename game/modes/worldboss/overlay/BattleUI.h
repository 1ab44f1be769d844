#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"
#include "engine/tween/Tween.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// The overlay of the fight with the world boss. Its clock also times the boss's patterns.
class BattleUI : public Component {
  CONTENT(BattleUI);

 public:
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Skeleton>, BossHPEffect);
  FIELD(Ref<class Label>, BossHP);
  FIELD(Ref<class Label>, BossLevel);
  FIELD(Ref<class Label>, BestScore);
  FIELD(Ref<class Image>, BossHPFill);
  FIELD(Ref<class Button>, AccelBtn);
  FIELD(Ref<class Image>, AccelMode);
  FIELD(Ref<class Button>, ScrollBtn);
  FIELD(Ref<class Button>, CloseBtn);
  FIELD(Ref<class Button>, DragonSkillButton);
  // The deck's dragons in gray; the button takes the position of the one whose turn it is.
  FIELD(std::vector<Ref<class Image>>, DisabledDragonButton);
  FIELD(Ref<class ScrollView>, RankScroll);
  FIELD(Ref<class Label>, MessageText);
  FIELD(Ref<class WidgetGroup>, Message);
  FIELD(Ref<class WorldBossRankItem>, MyRankItem);
  FIELD(std::vector<Ref<class WorldBossRankItem>>, RankItems);
  FIELD(std::vector<Ref<class WorldBossSkillSocket>>, SkillSockets);
  FIELD(Ref<Object>, Result);
  FIELD(Ref<class Skeleton>, ResultAnim);
  FIELD(Ref<class Label>, TotalRecord);
  FIELD(std::vector<Ref<class DamageRecord>>, damageRecords);

  // The damage of this fight.
  double MyScore = 0;
  // The day's top five. The daily list holds the same objects, so it follows the fight too.
  std::vector<Held<WorldBossRankData>> rankData;
  // Ticks since the boss's last pattern.
  double PatternTime = 0;
  // From 1 to 3.
  int WorldBossTimeScale = 1;

  void Initialize();
  void UpdateSkillSocket();
  void StartTimer();
  // Stops the clock and the dragons' turns.
  void Stop() { StopAllRoutines(); }
  void SetTimeScaleForWorldBoss();
  void ActivateMessage();

  // --- What hits change. Scores and health are written to the screen only once a frame.
  void UpdateBossHP(double entireHP, double hp);
  void SetBossLevel(int level);
  void ActivateBossHPEffect();
  void UpdateMyScore(double damage);

  // --- The dragon's skill button.
  void ActivateDragonSkillButton();
  void SetDragonSkillButton(int idx);
  void DeactivateDragonSkillButton(bool animation);

  // --- The result. The action runs when all has been shown.
  void ActivateResult(Action action);
  void ActivateRecord(Action action);

  void OnLateFrame() override;

 private:
  void BindButtons();
  void AskToLeave();
  void ChangeSpeed();
  void ShowSpeed();
  Routine TimerRoutine();

  void InitRankItems();
  void UpdateRankItems();
  void ToggleRanks();

  Routine DragonSkillButtonRoutine();
  void CastDragonSkill();
  Routine ActivateRecordRoutine(Action action);

  UIEventListenerBinder binder{[this] { BindButtons(); }};
  double bossFullHP = 0, bossHP = 0;
  int myShownRank = 0, skillDragonCharacterID = -1;
  bool isOpen = false, hasBossChanged = false, hasScoreChanged = false;
  Tween sec;
};

}  // namespace kestrune
