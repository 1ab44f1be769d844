#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// One dungeon: the player picks a level to play, or sweeps the highest one that he has cleared.
class DungeonInfoPopup : public ContentWindow {
  CONTENT(DungeonInfoPopup);

 public:
  FIELD(Ref<class Label>, DungeonName);
  FIELD(Ref<class Label>, TicketCount);
  FIELD(Ref<class Label>, DungeonLevel);
  FIELD(Ref<class Image>, Ticket);
  FIELD(Ref<class Image>, Picture);
  FIELD(std::vector<Ref<class DungeonReward>>, RewardList);
  FIELD(Ref<class Button>, SweepBtn);
  FIELD(Ref<class Button>, PlayBtn);
  FIELD(Ref<class Button>, PrevBtn);
  FIELD(Ref<class Button>, NextBtn);

  void Initialize(int index);
  void ClosePopup() { Dismiss(); }

 private:
  void BindButtons() override;
  void Close() override { ClosePopup(); }
  void SelectLevel(int level);
  void SetReward();
  void CheckTicket();
  void Play();
  void AskToSweep();
  void Sweep();

  int dungeonIdx = 0, selectedLevel = 1;
};

}  // namespace kestrune
