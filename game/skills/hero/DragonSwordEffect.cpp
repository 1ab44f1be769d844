/*
 * Keeps a second figure, the sword overlay, on the same "idle" loop as the hero. SetAnimation
 * loads the data and opens the gate `initialized`; from then on the check of each late frame hides
 * the overlay or restarts both figures together.
 */
#include "game/skills/hero/DragonSwordEffect.h"

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(DragonSwordEffect);

namespace {

void RestartIdle(Skeleton& figure) {
  figure.ToRest();
  figure.Clear();
  figure.Set("idle", true);
}

}  // namespace

void DragonSwordEffect::SetAnimation(Ref<SkeletonData> data) {
  if (!data) {
    initialized = false;
    return HideOverlay();
  }
  if (CharacterAnim->Current().empty()) return;
  if (CharacterAnim->Current() == "idle") RestartIdle(*CharacterAnim);
  SwordAnim->SetData(data);
  initialized = true;
}

void DragonSwordEffect::SyncAnimations() {
  if (!initialized) return;
  RestartIdle(*CharacterAnim);
  SwordAnim->object->Show();
  RestartIdle(*SwordAnim);
}

void DragonSwordEffect::SyncCharacterAnimWithSwordAnim() {
  if (!initialized || CharacterAnim->Current().empty()) return;
  // While both figures play "idle" nothing is touched, otherwise the loop would start over in each
  // frame. Only a sword figure that is not in "idle" yet makes both restart.
  if (CharacterAnim->Current() != "idle")
    HideOverlay();
  else if (SwordAnim->Current() != "idle")
    SyncAnimations();
}

void DragonSwordEffect::HideOverlay() {
  if (!SwordAnim->object->IsShown()) return;
  SwordAnim->ToRest();
  SwordAnim->Clear();
  SwordAnim->object->Hide();
}

}  // namespace kestrune
