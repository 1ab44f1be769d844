#include "game/app/places/SetOut.h"

#include "game/app/Root.h"
#include "game/app/places/Steps.h"
#include "game/battle/stage/StageManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

bool IsFreeToFight() {
  constexpr int FightFirstText = 100539;
  const StageManager* stage = StageManager::Instance();
  if (!stage || stage->IsNormalStage()) return true;
  Toast(FightFirstText);
  return false;
}

bool MaySetOut() {
  return !Steps::RefuseWhileLoading(*Root::Instance()) && IsFreeToFight();
}

}  // namespace kestrune
