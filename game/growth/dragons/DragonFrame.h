#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/FlyingIcons.h"

namespace kestrune {

class DragonPopup;
class StatChange;

// Feeds the dragons: each fruit is a point of experience towards the level that they all share.
class DragonFrame : public Component {
  CONTENT(DragonFrame);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  // The first feeds one fruit, the second as many as the level still needs.
  FIELD(Ref<class Button>, LevelUpBtn);
  FIELD(Ref<class Button>, LevelUpDirectBtn);
  FIELD(Ref<class Label>, LevelUpDirectCount);
  FIELD(Ref<Object>, LevelUpNoticeDot);
  FIELD(Ref<Object>, DirectLevelUpNoticeDot);
  FIELD(Ref<class Button>, GetFruitBtn);
  FIELD(Ref<Object>, GetFruitDot);
  FIELD(Ref<class Label>, ExpText);
  FIELD(Ref<class Image>, ExpFill);
  FIELD(Ref<class Label>, CurrLevel);
  FIELD(Ref<class Label>, NextLevel);
  // Attack, hit points and defence at this level, then at the next.
  FIELD(std::vector<Ref<class StatItem>>, StatItems);
  FIELD(Ref<class Label>, BonusStat);
  // Where the fruit lands.
  FIELD(Ref<Object>, CropsEndPos);
  FIELD(Ref<class Skeleton>, LevelUpFx);
  FIELD(Ref<class Skeleton>, StatChangeFx1);
  FIELD(Ref<class Skeleton>, StatChangeFx2);

  void Initialize(Ref<DragonPopup> window, bool anim);
  static bool IsMaxLevel();
  static bool CanFeed();
  static int GetLevelUpExp();
  void ActivateStatChagneFx();

  void OnCreate() override;
  void OnHide() override { CropList.RestoreAll(); }

 private:
  void Feed(Button& button, int mostFruit);
  void LevelUp();
  // Presents the dragon, and after it the change of combat power that the new level has brought.
  void AnnounceNewDragon(int dragonIdx, const StatChange& change);
  void SetLevelStar();
  void UpdateStatItem();
  void SetExp();
  void ChangeDragonFruit(int amount);

  Ref<DragonPopup> popup;
  FlyingIcons CropList;
};

}  // namespace kestrune
