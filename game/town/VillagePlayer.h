#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

// The hero in his costume, as the stick steers him over the town's and the guild's map.
class VillagePlayer : public Component {
  CONTENT(VillagePlayer);

 public:
  FIELD(float, MoveSpeed, 6);
  FIELD(float, CharacterSize, 1);
  FIELD(Ref<class Skeleton>, HeroAnim);
  // He walks out of the town by himself.
  bool IsMoveToExit = false;

  virtual void MoveJoyStick();
  // Loops it, unless it is playing already.
  void SetAnim(std::string_view animation);
  void WarpPos(Vec2 position);
  void MoveToExit(Vec2 exit);

  void SetPlayerAttachment();
  // A costume's sprite with its companion parts, seen from the next RepackAtlas on.
  void SetAttachment(Ref<Sprite> sprite, std::string_view slot);
  void RepackAtlas();

  void OnCreate() override;
  void OnStart() override { SetPlayerAttachment(); }
  void OnFrame() override { MoveJoyStick(); }

 protected:
  // Moves and turns him as the stick says; false while it is at rest.
  bool Walk(const class VirtualJoyStick& stick);

 private:
  Routine MoveToExitRoutine(Vec2 exit);

  Dresser dresser;
  RoutineHandle moveExitRoutine;
};

}  // namespace kestrune
