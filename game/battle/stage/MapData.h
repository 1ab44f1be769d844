#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Stands at the root of every battle map.
class MapData : public Component {
  CONTENT(MapData);

 public:
  FIELD(int, Index);
  // The localised name.
  FIELD(int, MapNameKey);
  // The camera stays inside it.
  OPTIONAL_FIELD(Ref<class Collider>, MapCollider);
  // What its sections put on their totem points.
  OPTIONAL_FIELD(Ref<class Template>, TransformationTotem);
  OPTIONAL_FIELD(Ref<Object>, PlayerSpawnPoint);
  // In the order of play.
  FIELD(std::vector<Ref<class StageSection>>, StageSection);
  OPTIONAL_FIELD(Ref<class StageSection>, TutorialSection);

  // The player's stage, or the last one in the device's tables when those end before it.
  static int PlayedStage();
  // The template of the map on which the current stage is played.
  static std::string PathOfCurrentStage();

  // The section in which the fight is. Only its enemies count as targets.
  Ref<class StageSection> CurrentSection;
};

}  // namespace kestrune
