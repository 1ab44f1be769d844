#include "game/battle/stage/TutorialTrigger.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(TutorialTrigger);

namespace {

// The first one that is due before the next section. One that found nobody looking comes at a later exit.
Tutorial DueStep() {
  const Root& root = *Root::Instance();
  const StageManager& stage = *StageManager::Instance();
  // A mid boss has already moved the saved section on.
  const int next = stage.FoughtStage * 10 + stage.CurrentSectionIndex + 1;
  for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>())
    if (row.IsStageTutorial() && row.Stage <= next && row.Tutorial > root.UserData->Tutorial) return row.Tutorial;
  return Tutorial::Start;
}

}  // namespace

void TutorialTrigger::OnTriggerEnter(Collider& other) {
  const StageManager& stage = *StageManager::Instance();
  // The saved section says nothing about the map of another mode. A fallen boss's scene takes the hero off the exit,
  // and he comes back to it.
  if (triggered || !HeroOf(other) || !stage.IsNormalStage() || stage.IsBossDown) return;
  const Tutorial step = DueStep();
  if (step == Tutorial::Start) return;
  triggered = true;
  stage.CurrentSection()->TriggerTutorial(step);
}

}  // namespace kestrune
