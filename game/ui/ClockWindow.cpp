#include "game/ui/ClockWindow.h"

#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ClockWindow);

void ClockWindow::OnFrame() {
  // Not before the window has been filled.
  if (!contentUI) return;
  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  if (std::exchange(shownAt, now) != now) OnSecond();
}

}  // namespace kestrune
