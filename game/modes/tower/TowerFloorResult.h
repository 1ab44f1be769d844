#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// Ends every floor of the tower. After a win it goes on by itself. After a loss it waits for the player, and leaves the
// tower when nobody has touched the screen for the time of power saving.
class TowerFloorResult : public Component {
  CONTENT(TowerFloorResult);

 public:
  FIELD(Ref<Object>, Win);
  FIELD(Ref<Object>, Lose);
  FIELD(Ref<class Label>, Title);
  // The countdown to the next floor.
  FIELD(Ref<class Label>, Loading);
  FIELD(Ref<Object>, content);
  FIELD(Ref<class Template>, RewardTemplate);
  FIELD(Ref<class Button>, TrainCharBtn);
  FIELD(Ref<class Button>, TrainSkillBtn);
  FIELD(Ref<class Button>, TrainCoworkerBtn);
  FIELD(Ref<class Button>, NextStageBtn);
  FIELD(Ref<class Button>, ExitBtn);
  FIELD(Ref<class Button>, RetryBtn);
  std::vector<Ref<class RewardItem>> ItemList;

  // Slows the game to its normal speed and closes all popups.
  void Initialize();
  // Only shows the rewards; the player has got them already.
  void ActivateWin(int floor, const std::vector<ItemData>& rewards);
  void ActivateLose(int floor);

  void OnCreate() override;

 private:
  void ShowPanel(Ref<Object> panel, int floor);
  Routine ActivateButtonAfterTime();
  Routine LoadNextTowerRoutine();
  Routine LeaveUnseen();
  void PressNext();
  bool HasNextFloor() const;
  // These hide the window, which ends its routines.
  void LoadFloor(int floor);
  void Leave(Action onArrival);

  // The floor that was fought.
  int challengeTower = 0;
};

}  // namespace kestrune
