#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/rules/OnScreen.h"

namespace kestrune {

void OnScreen::AddMainQuestProgress(QuestType type, int add) {
  Root::Instance()->HUD->Quest->AddProgress(type, add);
}

}  // namespace kestrune
