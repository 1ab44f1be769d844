#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct PromotionData;

// A mission on the way to the next rank.
class PromotionCondItem : public Component {
  CONTENT(PromotionCondItem);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Progress);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Image>, Gauge);
  FIELD(Ref<Object>, Cleared);
  FIELD(Ref<class Skeleton>, ClearedAnim);
  FIELD(Ref<Object>, ClearNoticeDot);

  void Initialize(const PromotionData& promotionData, int mission);
  bool CanClear() const;
  bool IsClaimed() const;
  // Stamps the mission as claimed.
  void PlayCleared();

 private:
  const PromotionData* data = nullptr;
  int idx = 0;
};

}  // namespace kestrune
