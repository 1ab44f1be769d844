#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class HeroPopup;
struct HeroClassData;

// The class panel above the promotion tab: the way to the next class, and the classes that the hero can become.
class PromotionInfo : public Component {
  CONTENT(PromotionInfo);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, LevelPercent);
  FIELD(Ref<class Image>, LevelGauge);
  FIELD(Ref<class Button>, ClassUpBtn);
  FIELD(Ref<class Button>, ClassTreeBtn);
  FIELD(Ref<class Button>, NextClassBtn);
  FIELD(Ref<class Button>, PrevClassBtn);
  FIELD(Ref<class Label>, CurrClassText);
  FIELD(Ref<class Label>, CurrClassLevel);
  FIELD(Ref<class Label>, NextClassText);
  FIELD(Ref<class Label>, NextClassLevel);
  FIELD(Ref<class HeroClassAnim>, CurrClassAnim);
  FIELD(std::vector<Ref<class HeroClassAnim>>, NextClassAnimList);
  FIELD(Ref<class Rect>, BeforeClass);
  FIELD(Ref<Object>, AfterClass);
  // The layouts for one, two and three next classes, and all their names in that order.
  FIELD(std::vector<Ref<Object>>, ClassList);
  FIELD(std::vector<Ref<class Label>>, ClassListText);
  FIELD(Ref<class Skeleton>, AnimChangeEffect);
  FIELD(Ref<Object>, PromoteNotice);

  // Also after a change of class.
  void Initialize(Ref<HeroPopup> popup);
  void UpdateLevel();
  void UpdateExp();
  void UpdateCurrClass();
  void CheckPromoteNotice();
  void SetClass();

  static bool CanClassUp(const HeroClassData& currClassData);
  static bool IsMaxClassStep();
  // The player levels at which a class begins and ends.
  static int GetClassStepLevel(const HeroClassData& classData);
  static int GetNextStepLevel(const HeroClassData& classData);

  void OnCreate() override;

 private:
  void OnClassUpPressed();
  void UpdateNextClassListText();
  void StartAutoNextClassUpdate();
  Routine AutoNextClassUpdate();
  void StepNextClass(int step);
  void UpdateClassAnim();

  std::vector<int> nextClassList;
  int nextClassIdx = 0;
  float updateAnimTime = 0;
  RoutineHandle cycling;
};

}  // namespace kestrune
