/*
 * Declares a popup and its baits, which refer to each other: the popup lists the baits, and a bait
 * reports its clicks to the popup.
 */
#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Fisher;
class FishingContent;
class FishingSelectPopup;

class FishingBait : public Component {
  CONTENT(FishingBait);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Label>, ItemName);
  FIELD(Ref<Object>, Selected);

  void Initialize(Ref<FishingSelectPopup> newPopup, int itemID, int newIdx);

  void OnCreate() override;

 private:
  Ref<FishingSelectPopup> popup;
  // Has to equal the bait's position in FishingBaits, because SelectBait sets the marks by
  // position.
  int idx = 0;
};

// The choice of a bait. No screen offers it, and nothing follows from the choice.
class FishingSelectPopup : public Component {
  CONTENT(FishingSelectPopup);

 public:
  FIELD(std::vector<Ref<FishingBait>>, FishingBaits);
  FIELD(Ref<class Button>, CloseBtn);

  // Change it through SelectBait; writing it directly would leave the marks as they were.
  int selectedIdx = 0;

  void Initialize(Ref<FishingContent> newContent, Ref<Fisher> newFisher);
  void SelectBait(int idx);

  void OnCreate() override;

 private:
  Ref<FishingContent> content;
  Ref<Fisher> fisher;
};

}  // namespace kestrune
