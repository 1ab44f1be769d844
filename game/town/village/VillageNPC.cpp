/*
 * Presses a building's button in two ways: by a tap on the house, or by waiting at its door.
 * Waiting runs a chain in which the end of each animation starts the next step: ActivateSelector
 * opens the ring, AddCoin fills it, ActivatePopup presses. All of them share animationSec, so
 * leaving can stop whichever is running.
 */
#include "game/town/village/VillageNPC.h"

#include <ranges>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

REGISTER(VillageNPC);

void VillageNPC::OnStart() {
  CheckLocked();
  Root::Instance()->JoyStick->OnTap.Add(this, &VillageNPC::OnTap);
  // The other kinds get no click handler here.
  if (NPC != NPC::Shop) return;
  MapButton->OnClick.Add(this, [] { ShownContentUI().ActivateStore({}); });
}

void VillageNPC::CheckLocked() {
  isLocked = IsBuildingLocked(NPC);
  Locked->SetShown(isLocked);
}

void VillageNPC::OnTap(Vec2 screen) {
  // The lock is not asked, so a tap on a locked building still reaches the button's own handlers.
  if (object->IsShownInTree() && Look->Bounds().Contains(Root::Instance()->MainCam->ScreenToWorld(screen)))
    MapButton->Press();
}

void VillageNPC::OnTriggerEnter(Collider&) {
  if (!isLocked && !Root::Instance()->MoveStageFromVillage) ActivateSelector();
}

void VillageNPC::OnTriggerExit(Collider&) {
  if (!isLocked) DeactivateSelector();
}

void VillageNPC::ActivateSelector() {
  // Entering again while the coins fill must not restart the ring.
  if (isAdding) return;
  // A closing animation left running would hide the ring just opened.
  animationSec.Kill();
  for (const Ref<Object>& coin : Coin) coin->SetLocalScale(0);
  TransformSelectorUI->Show();
  animationSec = Tween::Sequence().OnDone(this, [this] { AddCoin(); });
  for (const Ref<Object>& slot : CoinBG) {
    slot->SetLocalScale(0);
    animationSec.Append(Tween::Scale(slot, 1, 0.1f));
  }
}

void VillageNPC::AddCoin() {
  isAdding = true;
  animationSec = Tween::Sequence().RealTime().OnDone(this, [this] {
    isAdding = false;
    ActivatePopup();
  });
  for (const Ref<Object>& coin : Coin) animationSec.Append(Tween::Scale(coin, 1, 0.2f));
  // The first slot waits for the last coin and the others join it, so all shrink together. Three
  // coins take 3 * 0.2 + 0.15 = 0.75 seconds. CoinBG must not be empty, or at(0) throws.
  animationSec.Append(Tween::Scale(CoinBG.at(0), 0, 0.15f));
  for (const Ref<Object>& slot : CoinBG | std::views::drop(1)) animationSec.Join(Tween::Scale(slot, 0, 0.15f));
}

void VillageNPC::DeactivateSelector() {
  // Without this, leaving during the filling could keep the flag set, and the next entry would be
  // ignored.
  isAdding = false;
  animationSec.Kill();
  animationSec = Tween::Sequence().OnDone(this, [this] { TransformSelectorUI->Hide(); });
  for (const Ref<Object>& slot : CoinBG | std::views::reverse) animationSec.Append(Tween::Scale(slot, 0, 0.1f));
}

void VillageNPC::ActivatePopup() {
  // Ends the hint about walking up to a building, which a visit to the town shows while this is below 2.
  DeviceSettings::TownVisitTime.Set(2);
  const Root& root = *Root::Instance();
  if (!ContentUI::Instance().object->IsShown() && !root.MoveStageFromVillage && !root.IsLoadingStage)
    MapButton->Press();
}

}  // namespace kestrune
