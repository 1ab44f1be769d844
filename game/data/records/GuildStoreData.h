/*
 * Adds a guild level to the common shop offer, as column 7 right after the inherited 0 to 6.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/ShopOfferData.h"

namespace kestrune {

struct GuildStoreData : ShopOfferData {
  static constexpr TableType Table = TableType::GuildStore;
  using ShopOfferData::VisitColumn;
  COLUMN(7, int, GuildLevel);
};

}  // namespace kestrune
