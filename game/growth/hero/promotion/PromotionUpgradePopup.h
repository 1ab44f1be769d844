#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

struct PromotionData;

// Celebrates a new rank.
class PromotionUpgradePopup : public SubPopup {
  CONTENT(PromotionUpgradePopup);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, PromotionText);
  FIELD(std::vector<Ref<class PromotionStatItem>>, StatItems);

  void Initialize(const PromotionData& prevData, const PromotionData& upData);
};

}  // namespace kestrune
