#pragma once

#include <vector>

#include "game/battle/stage/SectionTrigger.h"

namespace kestrune {

class Player;

// The entrance of a section with a boss, of a dungeon's fight or of the arena. If none of the flags is set, it belongs
// to the stage boss.
class BossTrigger : public SectionTrigger {
  CONTENT(BossTrigger);

 public:
  FIELD(bool, MidBossTrigger, false);
  FIELD(bool, DungeonTirgger, false);
  FIELD(bool, PVPTrigger, false);

  // --- What the introductions of the bosses use.
  OPTIONAL_FIELD(Ref<Object>, EventCamPoint);
  OPTIONAL_FIELD(Ref<class Template>, TreeBuff);
  OPTIONAL_FIELD(Ref<class Template>, ReaperMotion);
  OPTIONAL_FIELD(Ref<class Template>, SpiderMotionEffect);
  OPTIONAL_FIELD(Ref<class Template>, KrakenMotion);
  OPTIONAL_FIELD(Ref<class Template>, KrakenMotionEffect);
  // The walls that the trolls break through, in their order.
  OPTIONAL_FIELD(std::vector<Ref<class Skeleton>>, TrollRock);
  OPTIONAL_FIELD(Ref<class Template>, ReaperDragonMotion);
  OPTIONAL_FIELD(Ref<class Template>, TearBossMotionEffect);

  void OnTriggerEnter(Collider& other) override;
  void DoTriggerEnter();
  // Advances the stage into this trigger's section.
  void UpdateSection();
  void StartBossStageTimer();

 private:
  // Leaving for another place empties the pools while the battle runs on for a moment. Fallen bosses are null then, so
  // this ends the introduction, which still needs them.
  Routine EndWhenLeft();

  // --- The introductions of a normal stage's bosses.
  Routine MidBossIntro(Ref<Player> boss);
  Routine StageBossIntro(Ref<Player> boss);
  Routine TriggerMidBossAnim(Ref<Player> boss);
  Routine TriggerGoblinBossAnim(Ref<Player> boss);
  Routine TriggerSpiderBossAnim(Ref<Player> boss);
  Routine TriggerBossAnim(Ref<Player> boss);
  Routine TriggerGolemBossAnim(Ref<Player> boss);
  Routine TriggerReaperAnim(Ref<Player> boss);
  Routine TriggerTrollBossAnim(Ref<Player> boss);
  Routine TriggerKrakenBossAnim(Ref<Player> boss);
  // The first and the last step of each introduction. BeginFight destroys the trigger.
  enum class Thief { StaysAway, Comes };
  void Open(class CutIn& cutIn, Ref<Object> focus, float zoom);
  void BeginFight(Ref<Player> boss, Thief thief);

  // --- The encounters of dungeons and the arena.
  void StartDungeonEncounter();
  void StartPVPEncounter();
  Routine TriggerDungeon1(Ref<Player> boss);
  // For the second and the third dungeon.
  Routine TriggerPlainDungeon(Ref<Player> boss, int tipText);
  Routine TriggerDungeon4(Ref<Player> boss);
  void TriggerDungeon5();
  Routine TriggerPVP();
  // It destroys the trigger.
  void BeginDungeonFight(Ref<Player> boss);
};

}  // namespace kestrune
