#pragma once

#include "game/shop/PackageItem.h"

namespace kestrune {

// The card of a package for screens that tell about an asset. It does all that the shop's card does.
class AssetDetailInfoPackage : public PackageItem {
  CONTENT(AssetDetailInfoPackage);
};

}  // namespace kestrune
