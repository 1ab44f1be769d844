#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The spend event's page of ranks.
class ConsumeEventRankPopup : public Component {
  CONTENT(ConsumeEventRankPopup);

 public:
  // The list is fetched anew at its next refresh.
  bool ShouldUpdateRank = false;
};

}  // namespace kestrune
