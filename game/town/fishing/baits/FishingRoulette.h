#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Fisher;
class FishingContent;

class FishingRouletteItem : public Component {
  CONTENT(FishingRouletteItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);

  void Initialize(std::string_view img, int count);
  int ItemCount() const { return itemCount; }

 private:
  int itemCount = 0;
};

// A row of rewards for a bait. No screen offers it, and it does not spin.
class FishingRoulette : public Component {
  CONTENT(FishingRoulette);

 public:
  FIELD(Ref<Object>, Selected);
  FIELD(std::vector<Ref<FishingRouletteItem>>, Items);

  void Initialize(Ref<FishingContent> newContent, int selectedIdx, Ref<Fisher> newFisher);

 private:
  Ref<FishingContent> content;
  Ref<Fisher> fisher;
  int idx = 0;
};

}  // namespace kestrune
