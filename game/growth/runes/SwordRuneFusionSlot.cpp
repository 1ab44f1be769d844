/*
 * Shows one rune in a slot, from its frame and icon to its fall and its break-up. SetRune only
 * fills in the pictures; the two effects are started by separate calls, and ClearSlot brings back
 * the empty look.
 */
#include "game/growth/runes/SwordRuneFusionSlot.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "game/growth/items/ItemGrid.h"
#include "game/growth/items/ItemLooks.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SwordRuneFusionSlot);

void SwordRuneFusionSlot::ClearSlot() {
  // Stopped before the parts are hidden, because the drop is set up to play the equip effect.
  StopDropIn(RuneImage, Body);
  Empty->Show();
  for (Object* part : {RuneBG->object, DecomposeEffect->object, EquipEffect->object}) part->Hide();
}

void SwordRuneFusionSlot::SetRune(const GridItem& rune) {
  Empty->Hide();
  RuneBG->object->Show();
  RuneBG->Sprite = RoundFrame(rune.grade);
  RuneImage->Sprite = Sprite::Find(rune.icon);
}

void SwordRuneFusionSlot::ActivateEquipEffect() {
  DropIn(RuneImage, Body, [this] { PlayOnce(EquipEffect, "bottom2"); });
}

PlayedAnimation SwordRuneFusionSlot::ActivateDecomposeEffect() {
  RuneBG->object->Hide();
  return PlayOnce(DecomposeEffect, "rune");
}

}  // namespace kestrune
