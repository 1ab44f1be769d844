#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A card that sells something for real money.
class IAPItem : public Component {
  CONTENT(IAPItem);

 public:
  FIELD(int, IAP_ID);
};

}  // namespace kestrune
