#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Event.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/data/Item.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// The number that flies from what was felled or found to its counter.
class MiningItemText : public FlyingIcon {
  CONTENT(MiningItemText);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<Object>, Boost);

  Action completeAction;

 private:
  void Arrive() override;
};

// What a run has gathered, and its counters. Everything counts from the moment that it is taken; a counter catches up
// when the text arrives.
class LumberHaul : public Component {
  CONTENT(LumberHaul);

 public:
  FIELD(Ref<class Label>, RewardWoodText);
  FIELD(Ref<class Label>, RewardRockText);
  FIELD(Ref<class Label>, RewardRelicTicket);
  FIELD(Ref<class Label>, RewardSkin);
  FIELD(Ref<class Label>, RewardSkillTicket);
  FIELD(Ref<Object>, TextContent);
  FIELD(Ref<Template>, ResourcesText);
  FIELD(Ref<Template>, AddUIText);

  static Ref<class Sprite> IconOf(Item item);

  // Back to nothing, with no text in flight.
  void Clear();
  // The text leaves from that position in the world, and shows `written`: the count before a boost doubles it.
  void Gather(Item item, int count, int written, Vec2 position, bool isBoosted);
  int Total(Item item) const;
  // Grants everything, and returns the lines for the reward window: none without wood and rock.
  std::vector<ItemData> Credit() const;

 private:
  struct Counter {
    Item item{};
    Ref<Label> label;
    Ref<Sprite> icon;
    int total = 0, shown = 0;
  };

  void ShowArrival(Counter& counter, int count);

  // In the order of the reward window.
  std::vector<Counter> counters;
};

}  // namespace kestrune
