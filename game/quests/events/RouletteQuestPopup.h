#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

class RoulettePopup;

// The daily missions that earn the roulette's coins.
class RouletteQuestPopup : public SubPopup {
  CONTENT(RouletteQuestPopup);

 public:
  FIELD(Ref<class QuestList>, QuestItems);
  FIELD(Ref<class Countdown>, Timer);

  // Opens it.
  void Initialize(Ref<RoulettePopup> roulette);
  void InitQuestItems();
  void CheckAllProgress();
  // True while a finished quest has not been claimed.
  static bool HasFinishedQuest();

 private:
  void BindButtons() override;
  void GetAllItem();

  Ref<RoulettePopup> roulettePopup;
};

}  // namespace kestrune
