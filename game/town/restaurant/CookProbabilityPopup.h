#pragma once

#include <vector>

#include "game/town/LevelPager.h"

namespace kestrune {

// The chances of the dishes' grades, for any level of the restaurant.
class CookProbabilityPopup : public LevelPager {
  CONTENT(CookProbabilityPopup);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(std::vector<Ref<class GachaProbabilityItem>>, Items);

  void Initialize();

 private:
  int LastLevel() const override;
  void Fill(int level) override;
};

}  // namespace kestrune
