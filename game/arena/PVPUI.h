#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the arena.
class PVPUI : public ContentWindow {
  CONTENT(PVPUI);

 public:
  // The last battle has changed the league, which the lobby has yet to show.
  bool UpgradeLeague = false, DownGradeLeague = false;

  void Initialize(Ref<ContentUI> content);
  void DeactivateBattleListPopup();
  void ActivateStorePopup();
  void ChangePVPTicket(int count);

  OPTIONAL_FIELD(Ref<Object>, PVPTimerObj);
  OPTIONAL_FIELD(Ref<Object>, TicketObj);
  OPTIONAL_FIELD(Ref<class Button>, BattleButton);

 private:
  void Close() override;
};

}  // namespace kestrune
