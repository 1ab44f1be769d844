#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

class DragonPopup;

// The sword in a ring of five stats. Each is trained once for dragon skins; then a wait leads to the next sword level.
class DragonSwordInfo : public Component {
  CONTENT(DragonSwordInfo);

 public:
  FIELD(Ref<class Skeleton>, DragonSwordAnim);
  FIELD(Ref<class Label>, SwordName);
  FIELD(Ref<class Label>, SwordLevel);
  FIELD(Ref<class Label>, BossDamageText);
  FIELD(Ref<class Label>, UnlockLevelText);
  FIELD(Ref<class Image>, ExpFill);

  // --- The ring.
  FIELD(std::vector<Ref<class Button>>, StatButtons);
  FIELD(std::vector<Ref<class Label>>, StatTexts);
  FIELD(std::vector<Ref<Object>>, StatDots);
  FIELD(std::vector<Ref<class Skeleton>>, StatUpItemAnim);
  // Turns to the chosen stat.
  FIELD(Ref<Object>, Selector);
  FIELD(Ref<class Skeleton>, SelectEffect);
  FIELD(Ref<class Button>, StatUpgradeBtn);
  // The name of the chosen stat, and its price.
  FIELD(Ref<class Label>, Stat);
  FIELD(Ref<class Label>, StatUpPrice);

  // --- The wait.
  FIELD(Ref<Object>, LevelUpButtons);
  FIELD(Ref<class Label>, LevelUpTimeText);
  FIELD(Ref<class Button>, AccelerateButton);
  FIELD(Ref<Object>, AccelerateNotice);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<Object>, MaxLevel);

  FIELD(Ref<class ScrollView>, SwordScroll);
  FIELD(Ref<class Template>, DragonSwordItemPrefab);
  FIELD(Ref<class Button>, SpecialDragonSwordBtn);

  // The owned event swords, then the normal ones.
  std::vector<Ref<class DragonSwordItem>> DragonSwordItems;

  void Initialize(Ref<DragonPopup> window);
  // Takes a sword up, or lays it down when it is the equipped one.
  void SelectSword(int idx);
  // All five stats are trained, and a higher level waits.
  static bool CanLevelUp();
  // A stat can be trained, tickets can shorten the wait for the next level, or that wait is over.
  static bool HasTask();
  static int GetUpgradePrice();
  static std::int64_t GetSwordLevelUpTimeSecond();
  // Runs each second from the first opening on, also while hidden.
  void UpdateSwordLevelTimer();
  void DoLevelUp();
  void ReSetSelect();

 private:
  void BindUIEventListener();
  void InitSword();
  void InitializeDragonSwordItems();
  void ChooseStat(int stat);
  void TrainStat();
  Routine GuideToTraining();
  void UpdateRing();
  void UpdateWait();

  Ref<DragonPopup> popup;
  UIEventListenerBinder binder{[this] { BindUIEventListener(); }};
  // -1 for none.
  int selectedStat = -1;
};

}  // namespace kestrune
