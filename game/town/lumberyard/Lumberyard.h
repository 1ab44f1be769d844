#pragma once

#include <cstdint>

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class LumberPlayer;

// The timed run of the "Lumberyard" scene. What it gathers is credited when the time is up; leaving early gives
// nothing.
class Lumberyard : public Component, public IBackButtonPopup {
  CONTENT(Lumberyard);

 public:
  FIELD(float, GameTime, 60);
  FIELD(Ref<class MiningField>, Field);
  FIELD(Ref<class LumberHaul>, Haul);
  FIELD(Ref<class BoostParty>, Party);
  FIELD(Ref<class Template>, PlayerPrefab);
  FIELD(Ref<Object>, PlayerContainer);
  FIELD(Ref<Object>, PlayerSpawnPos);
  FIELD(Ref<class Collider>, MapCollider);
  FIELD(Ref<Object>, JoyStickCanvas);
  FIELD(Ref<class VirtualJoyStick>, LumberJoystick);
  FIELD(Ref<class Rect>, TimerObj);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Label>, GoldText);
  FIELD(Ref<class Label>, DiaText);
  FIELD(Ref<class Skeleton>, StartFx);
  FIELD(Ref<class Skeleton>, Clear);
  FIELD(Ref<class Button>, CloseBtn);
  FIELD(Ref<Object>, ExitPopup);
  FIELD(Ref<Object>, ExitFrame);
  FIELD(Ref<class Label>, Message);
  FIELD(Ref<class Button>, ExitGame);
  FIELD(Ref<class Button>, RestartGame);
  FIELD(Ref<class Button>, CancelExit);

  // Fills the texts and starts the run, which uncovers the screen itself.
  void Initialize();
  void StartGame();
  void SetMiningObjects();
  void ClearObjects();

  Ref<LumberPlayer> Player() const { return player; }
  bool IsPlaying() const { return phase == Phase::Playing && totalSec > 0; }
  bool IsBoostMode() const;
  void AddTime(double seconds) { totalSec += seconds; }

  // Stops the game's clock and asks whether to leave or, when the run is cleared, to play again.
  void ActivateExit(bool isClear, bool anim);
  void CancelExitPopup();
  void ChangeGold(double gold);
  void ChangeDia(std::int64_t dia);

  // Asks whether to leave; a second press goes on.
  void OnBackButtonPressed() override;
  void OnCreate() override;
  void OnFrame() override;

 private:
  enum class Phase { Starting, Playing, Ended };

  void BindBoost();
  void SpawnPlayer();
  Routine TimerRoutine();
  void ShowTime(double seconds);
  void EndRun();
  void Leave();

  Ref<LumberPlayer> player;
  Phase phase = Phase::Starting;
  double totalSec = 0;
  RoutineHandle timerRoutine;
};

}  // namespace kestrune
