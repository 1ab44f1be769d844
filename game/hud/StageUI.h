#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"

namespace kestrune {

struct FusionRune;
struct GuildDungeonRankData;
class HeroSkillExecutor;
class MapData;
class Player;
class PVPPlayerData;

// The overlay of a battle: stage name, timer, boss bar, banners, scores. It decides no rule of the game.
class StageUI : public Component {
  CONTENT(StageUI);

 public:
  // --- The stage, its countdown and its counters.
  FIELD(Ref<Object>, StageInfoObj);
  FIELD(Ref<Object>, StageTimerObj);
  FIELD(Ref<Object>, GoldEarningObj);
  FIELD(Ref<Object>, TowerFloor);
  FIELD(Ref<Object>, DragonLaserGaugeObj);
  FIELD(Ref<Object>, AncientDragonGaugeObj);
  FIELD(Ref<class Label>, StageName);
  FIELD(Ref<class Label>, StageSection);
  FIELD(Ref<class Label>, MaxStage);
  FIELD(Ref<class Label>, StageTimer);
  FIELD(Ref<class Label>, GoldEarningText);
  FIELD(Ref<class Label>, TransformationCoinText);
  FIELD(Ref<class Image>, TimerGauge);
  FIELD(Ref<class Image>, DragonLaserGauge);
  FIELD(Ref<class Image>, AncientDragonGauge);
  // The left one, then the right one.
  FIELD(std::vector<Ref<class TotemIndicator>>, TotemIndicators);

  // --- The boss.
  FIELD(Ref<Object>, BossHealthUI);
  FIELD(Ref<Object>, BossIntro);
  FIELD(Ref<class Image>, BossHealthBar);
  FIELD(Ref<class Image>, BossProfile);
  FIELD(Ref<class Label>, BossHealthText);
  FIELD(Ref<class Label>, BossName);
  FIELD(Ref<class Label>, DungeonLevelText);
  FIELD(Ref<class Label>, BossIntroText);
  FIELD(Ref<class Label>, BossTipText);
  FIELD(Ref<class Skeleton>, BossHPEffect);

  // --- Messages and banners. The first child of DieMessage is its label.
  FIELD(Ref<Object>, DieMessage);
  FIELD(Ref<Object>, PVPScoreResult);
  FIELD(Ref<class Skeleton>, Win);
  FIELD(Ref<class Skeleton>, Lose);
  FIELD(Ref<class Skeleton>, Fight);
  FIELD(Ref<class Skeleton>, Clear);
  FIELD(Ref<class Skeleton>, GuildDungeonClear);
  FIELD(Ref<class Label>, ClearText);
  FIELD(Ref<class Label>, ClearGoldText);
  FIELD(Ref<class Label>, GuildDungeonClearLevelText);
  FIELD(Ref<class Label>, GuildDungeonClearDamageText);
  // The caption, the score and its change.
  FIELD(std::vector<Ref<class Label>>, ScoreTexts);

  // --- Controls. The first two ask whether to leave the battle.
  FIELD(Ref<class Button>, DungeonBtn);
  FIELD(Ref<class Button>, PVPExitBtn);
  FIELD(Ref<class Button>, PVPStartBtn);
  FIELD(Ref<class Button>, PVPAccelBtn);
  FIELD(Ref<class Button>, PVPCamBtn);
  FIELD(Ref<class Button>, DungeonAccelBtn);
  FIELD(Ref<Object>, ChallengeStageBtn);
  FIELD(Ref<class Label>, ChallengeStageText);
  FIELD(Ref<class Label>, ChallengeStageNum);
  FIELD(Ref<class Image>, PVPAccelMode);
  FIELD(Ref<class Image>, PVPCamModImg);
  FIELD(Ref<class Image>, DungeonAccelMode);

  // --- The arena.
  FIELD(Ref<Object>, PVPUI);
  FIELD(Ref<Object>, PVPMyDragonDie);
  FIELD(Ref<Object>, PVPEnemyDragonDie);
  FIELD(Ref<Object>, StageRuneUI);
  FIELD(Ref<Object>, MyTeamRuneUI);
  FIELD(Ref<Object>, EnemyTeamRuneUI);
  FIELD(Ref<class Label>, PVPMyNickname);
  FIELD(Ref<class Label>, PVPMyHP);
  FIELD(Ref<class Label>, PVPMyLevel);
  FIELD(Ref<class Label>, PVPPromotionName);
  FIELD(Ref<class Label>, PVPEnemyNickname);
  FIELD(Ref<class Label>, PVPEnemyHP);
  FIELD(Ref<class Label>, PVPEnemyLevel);
  FIELD(Ref<class Label>, PVPEnemyPromotion);
  FIELD(Ref<class Image>, PVPMyHPGauge);
  FIELD(Ref<class Image>, PVPMyPromotionIcon);
  FIELD(Ref<class Image>, PVPEnemyHPGauge);
  FIELD(Ref<class Image>, PVPEnemyPromotionIcon);
  FIELD(Ref<class Skeleton>, PVPMyDragon);
  FIELD(Ref<class Skeleton>, PVPEnemyDragon);
  FIELD(std::vector<Ref<class PVPSkillSocket>>, MyPVPSkills);
  FIELD(std::vector<Ref<class PVPSkillSocket>>, EnemyPVPSkills);
  FIELD(std::vector<Ref<class StageUIRuneItem>>, MyTeamRuneItems);
  FIELD(std::vector<Ref<class StageUIRuneItem>>, EnemyTeamRuneItems);

  // --- The live ranks of a guild's fight.
  FIELD(Ref<Object>, GuildDungeonRank);
  FIELD(Ref<class Label>, MyGuildDungeonScore);
  FIELD(Ref<class InGameGuildDungeonRankItem>, MyRankItem);
  FIELD(std::vector<Ref<class InGameGuildDungeonRankItem>>, GuildDungeonRankItems);

  // The chosen speeds and zoom, each from 1 to 3.
  int DungeonTimeScale = 1, PVPTimeScale = 1, PVPCamMod = 1;
  double DungeonGoldEarning = 0;

  // --- The stage.
  void SetStageName(const MapData& map);
  // The first section is number 1.
  void UpdateStageSection(int sectionNumber);
  void ResetStageUI();
  void DeactivateStageUI();
  void SetDungeonLevel(std::string_view str);
  void StartStageTimer(double time, Action timeOutAction);
  void StopStageTimer();
  void ActivateGoldEarning(bool shouldActivate);
  void UpdateGoldEarning(double addGold);
  void UpdateTransformationCoinText(int count);
  void DeactivateAllTotemIndicator();
  // Null while the marker of that side is in use.
  Ref<TotemIndicator> GetIndicator(bool isRight);
  void UpdateAncientDragonGAuge(float fillAmount);
  void UpdateDragonLaserGauge(float fillAmount);

  // --- The boss.
  void SetBossHealthUI(Ref<Player> player);
  void SetBossHealthUI(float fraction, std::string_view icon, int nameKey);
  void SetBossHealthFraction(Ref<Player> player);
  void SetBossHealthFraction(float fraction);
  void ActivateBossHPEffect();
  void DeactivateBossHealthUI();
  void ActivateBossIntro(std::string_view bossName);
  void DeactivateBossIntro();
  // The areas of the battle, in world coordinates, that bars and buttons at the upper edge cover.
  std::array<Rectangle, 3> CoveredAreas() const;
  void ActivateBossTip(std::string_view tip);
  void DeactivateBossTip();

  // --- Banners, in real time. One that is started while it shows is ignored, and so is its action.
  // The action runs when the banner has played.
  void ActivateFight(Action action = {});
  // These run their action at once.
  void ActivateClear(int stage, Action action = {});
  void ActivateGoldDungeonClear(int stage, Action action, double goldEarning);
  void ActivateGuildDungeonClear(int level, double damage, Action action);
  // These stop the fight and run their action after 2.5 s.
  void ActivateWin(Action action, int winPoint);
  void ActivateLose(Action action, int losePoint);
  void DeactivateResultUI();
  // These show only the texts of the banners.
  void ActivateClearText(std::string text);
  void ActivateClearTextWithGold(std::string text, double gold);
  void ActivateGuildDungeonClearText(int level, double damage);
  void ActivatePVPScoreResult(int score);

  // --- Controls.
  void SetTimeScaleForDungeon(int timeScale);
  void UpdateDungeonTimeScaleMode(int timeScale);
  void SetTimeScaleForPVP(int pvpTimeScale);
  void SetCamModForPVP(int pvpCamMode);
  void LoadChallengeStage();

  // --- The arena.
  void SetPVPMyHPFraction(Ref<Player> player);
  void SetPVPEnemyHPFraction(Ref<Player> player);
  void SetPVPMyLevel(int level);
  void SetPVPEnemyLevel(int level);
  void SetPVPEnemyPromotion(int promotion);
  void SetPVPEnemyNickname(std::string_view nickname);
  void UpdateMyPVPSkillSocket(Ref<HeroSkillExecutor> executor);
  void UpdateEnemyPVPSkillSocket(const PVPPlayerData& data, Ref<HeroSkillExecutor> executor);
  void UpdateMyRuneUI(const std::vector<int>& runeID, const std::vector<FusionRune>& fusionRunes);
  void UpdateEnemyRuneUI(const std::vector<int>& runeID, const std::vector<FusionRune>& fusionRunes);

  // --- The live ranks. Every hit counts at once; the rows are written at the end of the frame.
  using RankList = std::vector<Held<GuildDungeonRankData>>;
  void InitGuildBossRankItems();
  void InitGuildDungeonRankItems();
  void UpdateMyGuildBossScore(double damage);
  void UpdateMyGuildDungeonScore(double damage);
  void UpdateGuildDungeonRankItems(const RankList& ranks);

  void OnCreate() override { BindButtons(); }
  void OnLateFrame() override;

 private:
  void BindButtons();
  void OpenRanks(RankList& live, const RankList& ranking, Held<GuildDungeonRankData> me);
  void CountHit(RankList& live, double damage);

  RankList rankData, bossRankData;
  // The list whose scores have changed in this frame; null for none.
  const RankList* outdatedRanks = nullptr;
  Held<GuildDungeonRankData> myRank;
  RoutineHandle clearHideRoutine;
};

}  // namespace kestrune
