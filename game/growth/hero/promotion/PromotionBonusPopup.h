#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// What the present rank gives, and the next one.
class PromotionBonusPopup : public SubPopup {
  CONTENT(PromotionBonusPopup);

 public:
  FIELD(Ref<Object>, CommonGroup);
  FIELD(Ref<class Image>, CurrPromoIcon);
  FIELD(Ref<class Image>, NextPromoIcon);
  FIELD(Ref<class Label>, PrevGrade);
  FIELD(Ref<class Label>, NextGrade);
  FIELD(std::vector<Ref<class PromotionStatItem>>, StatItems);
  FIELD(Ref<Object>, MaxGroup);
  FIELD(Ref<class Label>, MaxGrade);
  FIELD(std::vector<Ref<class Label>>, MaxStatItems);

  void Initialize();
};

}  // namespace kestrune
