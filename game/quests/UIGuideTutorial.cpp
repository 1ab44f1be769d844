#include "game/quests/UIGuideTutorial.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(UIGuideTutorial);

void UIGuideTutorial::ActivateHand(std::string, Ref<Object>, Action deactivateAction, bool, bool, bool) {
  PENDING();
  deactivateAction.Run();
}
void UIGuideTutorial::ActivateNPC(int, Action closeAction) {
  PENDING();
  closeAction.Run();
}
void UIGuideTutorial::DeactivateAllButtons() {
  PENDING();
}
void UIGuideTutorial::ReleaseTutorial() {
  PENDING();
}

}  // namespace kestrune
