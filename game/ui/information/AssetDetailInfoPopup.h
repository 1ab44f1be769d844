#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// Tells what an asset is, and leads to the offers and places where more of it can be had.
class AssetDetailInfoPopup : public Component, public IBackButtonPopup {
  CONTENT(AssetDetailInfoPopup);

 public:
  INNER_ENUM(ASSET_CONTENTS, DUNGEON, SHOP, GUILD_SHOP, ARENA_SHOP, INFINITY_DUNGEON_SHOP, TOWN, ROULETTE_SHOP,
             WORLD_BOSS, CONSUME_SHOP, GUILD_BOSS);
  INNER_ENUM(ASSET_PACKAGES, DAILY, EVENT, SUMMON);

  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BGIcon);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Description);
  FIELD(Ref<class Label>, Quantity);
  FIELD(Ref<class Template>, PackagePrefab);
  FIELD(Ref<class Template>, ContentsPrefab);
  FIELD(Ref<class Template>, StorePackagePrefab);
  FIELD(Ref<class Button>, CloseBtn);
  // The window, and the part of it that holds the rows and is left out when there are none.
  FIELD(Ref<class Rect>, Frame);
  FIELD(Ref<Object>, Sources);
  FIELD(Ref<class ScrollView>, Scroll);

  // Closes again for a number that no item has.
  void Initialize(int id);
  void AddContents(int id);
  void ClearContents();
  // The subtype is the number of the dungeon, of the shop's tab, or of the place in the town.
  void AddDetailInfoContents(ASSET_CONTENTS type, int subType);
  // The subtype is the number of the product.
  void AddDetailInfoPackage(ASSET_PACKAGES type, int subType);
  void OnBackButtonPressed() override;

 private:
  void AddEventPackage(int product);
  void FitToRows();
  void Close();

  FIELD_AS(Content, Ref<Object>, content);
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
