/*
 * A shop offer from a table of its own, with no columns beyond the seven it inherits.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/ShopOfferData.h"

namespace kestrune {

struct PVPStoreData : ShopOfferData {
  static constexpr TableType Table = TableType::PVPStore;
};

}  // namespace kestrune
