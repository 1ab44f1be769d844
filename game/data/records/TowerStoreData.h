#pragma once

#include "game/data/TableType.h"
#include "game/data/records/ShopOfferData.h"

namespace kestrune {

struct TowerStoreData : ShopOfferData {
  static constexpr TableType Table = TableType::TowerStore;
};

}  // namespace kestrune
