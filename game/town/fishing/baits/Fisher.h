#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class FishingContent;

// A fisher of the fishing with baits and a roulette, which no screen offers. It casts a line and pulls its target in.
class Fisher : public Component {
  CONTENT(Fisher);

 public:
  FIELD(int, Resolution, 20);
  FIELD(Ref<class LineRenderer>, FishingLine);

  void Initialize(Ref<FishingContent> newContent, int newIdx);
  int Idx() const { return idx; }
  // The action runs when the target has been pulled in.
  void DrawBezierLine(Ref<Object> target, Action action);

 private:
  Routine CastAndReel(Ref<Object> target, Action action);

  Ref<FishingContent> content;
  int idx = 0;
};

}  // namespace kestrune
