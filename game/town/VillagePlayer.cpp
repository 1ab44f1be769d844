/*
 * Moves the hero's avatar in the village, either by the stick or by himself towards the exit. Each
 * frame runs MoveJoyStick, while MoveToExit runs as a routine beside it; IsMoveToExit tells the
 * two apart, so that the idle pose doesn't replace his run and a push of the stick can take over.
 */
#include "game/town/VillagePlayer.h"

#include "engine/navigation/NavAgent.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(VillagePlayer);

void VillagePlayer::OnCreate() {
  dresser = Dresser(HeroAnim);
  if (const Ref<NavAgent> agent = Get<NavAgent>()) agent->Speed = MoveSpeed;
}

void VillagePlayer::SetPlayerAttachment() {
  dresser.Put(WornCostumes());
  RepackAtlas();
}

void VillagePlayer::SetAttachment(Ref<Sprite> sprite, std::string_view slot) {
  dresser.Put(slot, sprite);
}

void VillagePlayer::RepackAtlas() {
  dresser.Show();
}

void VillagePlayer::SetAnim(std::string_view animation) {
  // MoveJoyStick calls this every frame, and setting the same animation again would restart it
  // each time.
  if (HeroAnim->Current() != animation) HeroAnim->Set(animation, true);
}

void VillagePlayer::WarpPos(Vec2 position) {
  object->SetWorldPosition(Vec3(position));
  // The agent keeps a position of its own, so moving the object alone isn't enough.
  if (const Ref<NavAgent> agent = Get<NavAgent>(); agent && agent->IsEnabled()) agent->Warp(position);
}

bool VillagePlayer::Walk(const VirtualJoyStick& stick) {
  const Vec2 direction{stick.Horizontal(), stick.Vertical()};
  if (direction == Vec2()) return false;
  object->SetWorldPosition(object->WorldPosition() + Vec3(direction * (MoveSpeed * Time::Delta())));
  if (stick.IsControlJoyStick()) SFXManager::Instance()->PlaySFX("Walk", 0.7f);
  // A negative width mirrors him to the left. A purely vertical push keeps the side he faces.
  if (direction.x != 0)
    object->SetLocalScale({direction.x > 0 ? CharacterSize : -CharacterSize, CharacterSize, CharacterSize});
  SetAnim("rush");
  return true;
}

void VillagePlayer::MoveJoyStick() {
  Root& root = *Root::Instance();
  if (Time::Scale() == 0 || root.IsOnTutorial) return;
  if (!Walk(*root.JoyStick)) {
    if (!IsMoveToExit) SetAnim("idle");
  } else if (std::exchange(IsMoveToExit, false)) {
    root.MoveStageFromVillage = false;
    StopRoutine(moveExitRoutine);
  }
}

void VillagePlayer::MoveToExit(Vec2 exit) {
  IsMoveToExit = true;
  moveExitRoutine = StartRoutine(MoveToExitRoutine(exit));
}

Routine VillagePlayer::MoveToExitRoutine(Vec2 exit) {
  co_await Seconds{1.5f};
  SetAnim("rush");
  bool isInterrupted = false;
  while (!isInterrupted && Distance(object->WorldPosition(), exit) > 0.2f) {
    // At the default speed of 6 he covers 8.4 units a second, and the loop ends within 0.2 units
    // of the exit.
    object->SetWorldPosition(MoveTowards(object->WorldPosition(), Vec3(exit), MoveSpeed * 1.4f * Time::Delta()));
    // An opened window stops him where he is, and the stage is then not loaded.
    isInterrupted = ContentUI::Instance().object->IsShown();
    co_await NextFrame{};
  }
  SetAnim("idle");
  IsMoveToExit = false;
  if (isInterrupted) co_return;
  co_await Seconds{0.5f};
  Root::Instance()->LoadStage(false, false);
}

}  // namespace kestrune
