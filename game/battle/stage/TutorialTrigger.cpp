#include "game/battle/stage/TutorialTrigger.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(TutorialTrigger);

namespace {

Tutorial StepOfNextSection() {
  const Root& root = *Root::Instance();
  const int next = PlayerFacts::StageProgress(*root.UserData) + 1;
  for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>())
    if (row.Stage == next) return row.Tutorial;
  return Tutorial::Start;
}

}  // namespace

void TutorialTrigger::OnTriggerEnter(Collider& other) {
  // The saved section says nothing about the map of another mode.
  if (triggered || !HeroOf(other) || !StageManager::Instance()->IsNormalStage()) return;
  const Tutorial step = StepOfNextSection();
  if (Root::Instance()->UserData->Tutorial >= step) return;
  triggered = true;
  StageManager::Instance()->CurrentSection()->TriggerTutorial(step);
}

}  // namespace kestrune
