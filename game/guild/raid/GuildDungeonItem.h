#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class GuildDungeonPopup;

// One dungeon of the list: locked, or open with what is left of its boss.
class GuildDungeonItem : public Component {
  CONTENT(GuildDungeonItem);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Image>, GaugeFill);
  FIELD(Ref<class Label>, GaugeFillText);
  // Holds the level and the gauge.
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Button>, Button);

  void Initialize(GuildDungeonPopup& popup, int id, bool isOpen);
};

}  // namespace kestrune
