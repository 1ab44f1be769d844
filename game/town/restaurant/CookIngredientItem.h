#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct CookFarmingData;

// The stock of one ingredient, against what a dish takes.
class CookIngredientItem : public Component {
  CONTENT(CookIngredientItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);
  FIELD(Ref<Object>, Max);

  void Initialize(const CookFarmingData& data, int count);
};

}  // namespace kestrune
