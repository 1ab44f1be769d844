#include "game/battle/units/JoyStickController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"

namespace kestrune {

REGISTER(JoyStickController);

bool JoyStickController::IsAway() const {
  return JoyStick->Anim || Root::Instance()->IsLoadingStage;
}

void JoyStickController::OnTouchDown(const Touch& touch) {
  if (IsAway() || finger != NoFinger) return;
  const HUD& hud = *Root::Instance()->HUD;
  // The fight with the world boss has a battle controller too.
  const bool isOnStage = StageManager::Instance() && !WorldBoss::Instance();
  if (isOnStage && hud.AutoCombat) hud.AutoCombatButton->Press();
  finger = touch.finger;
  touchedAt = Time::RealNow();
  fingerPlace = touch.position;
  JoyStick->Press(touch.position);
}

// Polls the finger, since the slightest move steers, long before it counts as a drag.
void JoyStickController::OnFrame() {
  if (finger == NoFinger) return;
  const Ref<UIGuideTutorial> guide = Root::Instance()->TutorialUI;
  if (guide && guide->TutorialNPC->object->IsShownInTree()) return;
  for (const Touches::Finger& touch : Touches::All())
    if (touch.finger == finger && std::exchange(fingerPlace, touch.position) != touch.position)
      JoyStick->Drag(touch.position);
}

void JoyStickController::OnTouchUp(const Touch& touch) {
  if (touch.finger != finger) return;
  finger = NoFinger;
  JoyStick->Release();
}

void JoyStickController::OnTap(const Touch& touch) {
  // A finger that stays longer has steered, or rested.
  constexpr double LongestTap = 0.4;
  if (!IsAway() && !touch.moved && Time::RealNow() - touchedAt < LongestTap) JoyStick->OnTap(touch.screen);
}

void JoyStickController::OnHide() {
  if (std::exchange(finger, NoFinger) != NoFinger && JoyStick) JoyStick->Release();
}

}  // namespace kestrune
