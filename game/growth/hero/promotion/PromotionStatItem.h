#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

struct PromotionData;

// A bonus of one rank beside that of the next.
class PromotionStatItem : public Component {
  CONTENT(PromotionStatItem);

 public:
  static constexpr Color Better{0, 1, 15 / 255.0f, 1};

  FIELD(Ref<class Label>, PrevStat);
  FIELD(Ref<class Label>, AfterStat);

  void SetStat(int prev, int after);
  // Fills the rows of attack, hit points and defence.
  static void Compare(const std::vector<Ref<PromotionStatItem>>& rows, const PromotionData& prev,
                      const PromotionData& after);
};

}  // namespace kestrune
