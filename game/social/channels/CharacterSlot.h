#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// A unit's picture with the gauges of its skills. No window uses it yet.
class CharacterSlot : public Component {
  CONTENT(CharacterSlot);

 public:
  FIELD(Ref<class Image>, CharacterImage);
  FIELD(std::vector<Ref<class Image>>, CharacterSkillFill);
  Ref<Player> player;

  void Initialize(Ref<Player> unit) { player = unit; }
};

// An empty component that a row of channels may carry.
class ServerListIItem : public Component {
  CONTENT(ServerListIItem);
};

}  // namespace kestrune
