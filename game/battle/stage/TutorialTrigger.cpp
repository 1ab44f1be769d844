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

// The first step that is due before the next section. A step that could not start while the player was away is still
// due at later exits.
Tutorial DueStep() {
  const Root& root = *Root::Instance();
  const StageManager& stage = *StageManager::Instance();
  // Not the saved section: a fallen mid boss has already raised that.
  const int next = stage.FoughtStage * 10 + stage.CurrentSectionIndex + 1;
  for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>())
    if (row.IsStageTutorial() && row.Stage <= next && row.Tutorial > root.UserData->Tutorial) return row.Tutorial;
  return Tutorial::Start;
}

}  // namespace

void TutorialTrigger::OnTriggerEnter(Collider& other) {
  const StageManager& stage = *StageManager::Instance();
  // Other modes have no tutorial steps. After a boss's death none begins before the scene with its soul, which takes
  // the hero off the exit; he comes back to it.
  if (triggered || !HeroOf(other) || !stage.IsNormalStage() || stage.IsBossDown) return;
  const Tutorial step = DueStep();
  if (step == Tutorial::Start) return;
  triggered = true;
  stage.CurrentSection()->TriggerTutorial(step);
}

}  // namespace kestrune
