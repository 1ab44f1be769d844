#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

// Dresses a unit, and lets it dissolve in and out.
class DissolveController : public Component {
  CONTENT(DissolveController);

 public:
  // The costumes that were put on so far. They are seen from the next RepackAtlas on.
  Dresser& Costumes();
  // A costume's sprite with its companion parts. An attachment is named like its slot.
  void SetAttachment(Ref<Sprite> sprite, std::string_view slot) { Costumes().Put(slot, sprite); }
  void ChangeHeroClassCostume(HeroClass heroClass) { Costumes().Put(ClassCostumes(heroClass)); }
  void RepackAtlas() { Costumes().Show(); }

  // The unit's AI stops, and starts half a second after it has appeared.
  void Appear();
  void Dissappear();
  Routine AppearWithTransformation(float dissolveTime);

  // Moves the dissolved share of a figure evenly to that value.
  static Routine Dissolve(Ref<Skeleton> figure, float from, float to, float seconds, bool vertical = false);

 private:
  Routine AppearRoutine();
  Ref<Skeleton> Figure() const;

  Dresser equipSkin;
  // The figure that equipSkin was made for; a pooled unit may get another.
  Ref<SkeletonData> dressed;
  RoutineHandle dissolving;
};

}  // namespace kestrune
