#pragma once

#include "game/data/TableType.h"
#include "game/data/records/ShopOfferData.h"

namespace kestrune {

struct StoreData : ShopOfferData {
  static constexpr TableType Table = TableType::Store;
  using ShopOfferData::VisitColumn;
  COLUMN(7, int, StoreType);
};

}  // namespace kestrune
