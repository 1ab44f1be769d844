#pragma once

#include <string>

#include "game/quests/events/RouletteBoard.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The roulette: a coin is a roll on its board. A press is paid and settled at once; the animation only shows it.
class RoulettePopup : public ContentWindow {
  CONTENT(RoulettePopup);

 public:
  FIELD(Ref<RouletteBoard>, Board);
  FIELD(Ref<class RouletteGauge>, Gauge);
  FIELD(Ref<class Label>, Coin);
  FIELD(Ref<class Countdown>, EventTimer);
  FIELD(Ref<class Button>, PlayBtn);
  FIELD(Ref<class Label>, PlayCountText);
  FIELD(Ref<class Label>, PlayCoinText);
  FIELD(Ref<class Button>, SkipBtn);
  FIELD(Ref<class Button>, RoultteTipBtn);
  FIELD(Ref<class Button>, MissionBtn);
  FIELD(Ref<class Button>, PackageBtn);
  FIELD(Ref<Object>, PlayDot);
  FIELD(Ref<Object>, PackageDot);
  FIELD(Ref<Object>, MissionNotice);
  FIELD(Ref<class RouletteQuestPopup>, QuestPopup);
  FIELD(Ref<class RoulettePackagePopup>, PackagePopup);
  FIELD(Ref<class SubPopup>, RouletteTip);

  // A roll is being shown: the window cannot be closed.
  bool isPlaying = false;

  void Initilalize(Ref<ContentUI> content);
  void CheckDailyFree();
  void CheckMissionNotice();

  // Starts anew when another event has taken the place of the one that it shows.
  void OnFrame() override;
  void OnHide() override { isPlaying = false; }

 private:
  void BindButtons() override;
  void Close() override;
  void ChangeCoin(int coin);
  void PressPlay();
  void PressSkip();
  Routine RouletteRoutine();
  Routine SkipRoutine();
  void EndRoll();
  void ShowPosition();

  RouletteRolls rolls;
  RoutineHandle rouletteRoutine;
  std::string shownStartDate;
};

}  // namespace kestrune
