#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include "engine/scene/Component.h"
#include "game/growth/FlyingIcons.h"
#include "game/growth/StatChange.h"
#include "game/state/UserData.h"
#include "game/ui/TimedUpgrade.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

class Root;

// Three stats are raised point by point up to a cap; then a wait leads to the next training level, where they begin
// anew. The hero and each dragon train this way.
class TrainingPanel : public Component {
  CONTENT(TrainingPanel);

 public:
  static constexpr int StatCount = 3;

  // What the table says of one training level.
  struct Row {
    int MaxLevel = 0;
    std::array<float, StatCount> StatMods{};
    int BasePrice = 0, PriceMod = 0, Minutes = 0;
  };

  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, UpgradingLevel);
  FIELD(Ref<class Label>, TrainingExp);
  FIELD(Ref<class Label>, TrainingTimer);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Image>, TrainingGauge);
  FIELD(Ref<class Rect>, GaugeFollowObject);
  // These browse the earlier levels.
  FIELD(Ref<class Button>, PrevStepBtn);
  FIELD(Ref<class Button>, NextStepBtn);
  FIELD(Ref<class Button>, NextStepLocked);
  // 1, 5 or 10 points with each press.
  FIELD(std::vector<Ref<class Button>>, LevelUpStepBtn);
  FIELD(Ref<class Rect>, Selected);
  FIELD(Ref<class Button>, AccelerateTrainingBtn);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<Object>, AccelerateNotice);
  // The first is shown during the wait, the second at all other times.
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, MaxLevel);
  FIELD(Ref<Object>, ExpObject);
  FIELD(std::vector<Ref<class TrainingRow>>, Items);
  FIELD(Ref<class Skeleton>, TrainingLevelUpFx);
  FIELD(Ref<class Skeleton>, TrainingGaugeFx);

  int CurrentLevel() const { return Saved().level; }
  int Points(int idx) const { return Saved().points[idx]; }
  int Balance() const;
  // A level that the table lacks has nothing to train.
  virtual Row RowOf(int level) const = 0;
  // The price of the next press, in which every point costs as much as the first. A press that the cap cuts short costs
  // only the points that it brings.
  std::int64_t GetUpgradePrice(int idx) const;
  bool IsMaxTrained() const;

  // Raises the training level when its wait is over. Runs each second from the first opening on, also while hidden.
  void CheckUpgradeTrainingLevel();
  void CheckAccelerateNotice(int tickets);
  void RestoreCropList() { CropList.RestoreAll(); }

  void OnHide() override { RestoreCropList(); }

 protected:
  struct Kind {
    Item currency;
    bool (Root::*add)(int, Contents, std::string_view, bool);
    Event<int> Root::* onChange;
    Contents contents;
    AccerateTimeType timer;
    UserData::DataType topic;
    std::string_view icon, raiseAnimation, levelUpAnimation;
  };
  struct State {
    int& level;
    std::span<int> points;
  };

  explicit TrainingPanel(const Kind& kind) : kind(kind) {}

  // Shows the present level, with one point a press.
  void Open();

  virtual State Saved() const = 0;
  virtual int LevelCount() const = 0;
  virtual void OnRaised(int gainedPoints, std::int64_t powerBefore, std::int64_t powerAfter) = 0;
  virtual void OnLevelUp() = 0;

 private:
  void BindUIEventListener();
  void SelectStep(int button);
  // What the next press brings.
  int PointsToRaise(int idx) const;
  void Raise(int idx);
  void AnnounceRaises();
  void CheckAddTrainingPeriod();
  void LevelUp();
  void ShowLevel(int level);
  void UpdateExp();
  void UpdateWait();
  void UpdateAdButton();
  bool IsLastLevel() const { return CurrentLevel() >= LevelCount(); }
  TimedUpgrade Wait() const { return TimedUpgrade(kind.timer); }

  const Kind kind;
  UIEventListenerBinder binder{[this] { BindUIEventListener(); }};
  FlyingIcons CropList;
  // The raises of a held button are announced together, when it is let go.
  std::optional<StatChange> unannounced;
  int levelUpStep = 1;
  // The level on display.
  int currTrainingLevel = 1;
};

}  // namespace kestrune
