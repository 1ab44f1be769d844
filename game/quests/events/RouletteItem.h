#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct RouletteData;

// The corners of the ring, and its horizontal and vertical sides.
ENUM(RouletteItemType, UL, UR, DL, DR, H, V);

// One cell of the roulette's board.
class RouletteItem : public Component {
  CONTENT(RouletteItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);
  // The passing highlight and the burst of a landing.
  FIELD(Ref<class Skeleton>, Effect);
  // The mark that a landing leaves.
  FIELD(Ref<class Skeleton>, SelectEffect);
  FIELD(RouletteItemType, ItemType, RouletteItemType::H);

  void Initalize(const RouletteData& data);
  void ActivateItem() { ShowItem(true); }
  void DeactivateItem() { ShowItem(false); }
  void ActivateMoveFx();
  void ActivateSelectedFx();
  void ActivateBoomFx();
  void DeactivateMoveFx();
  void DeactivateAllFx();

 private:
  void ShowItem(bool shown);
};

}  // namespace kestrune
