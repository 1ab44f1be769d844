#pragma once

#include "game/ui/information/AssetDetailInfoPopup.h"

namespace kestrune {

// A place that gives an asset, with the button that leads there. When the way is barred, a toast says why and the popup
// stays.
class AssetDetailInfoContents : public Component {
  CONTENT(AssetDetailInfoContents);

 public:
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Description);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, GoBtn);

  void Initialize(AssetDetailInfoPopup::ASSET_CONTENTS type, int subType);

  static void GoDungeon(int idx);
  static void GoShop(int tab);
  static void GoGuildShop();
  static void GoArenaShop();
  static void GoTowerShop();
  static void GoTown();
  static void GoGuildBoss();
  static void GoRouletteShop();
  static void GoWorldBoss();
  static void GoConsumeEventShop();
};

}  // namespace kestrune
