#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class DragonItem;
class DragonPopup;

// The dragon in use, and the list from which another one is chosen.
class DragonInfo : public Component {
  CONTENT(DragonInfo);

 public:
  FIELD(Ref<class Rect>, CharacterObj);
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Skeleton>, DragonSelectFx);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<class Label>, DragonLevel);
  FIELD(Ref<class ScrollView>, DragonScroll);
  FIELD(Ref<class Template>, DragonItemPrefab);
  // The offer that goes with the dragon in use.
  FIELD(Ref<class Button>, FirstBuyBtn);
  FIELD(Ref<class Image>, FirstBuyBtnImage);
  FIELD(Ref<Object>, FirstBuyNotice);

  // The owned event dragons, then all regular ones.
  std::vector<Ref<DragonItem>> DragonItems;

  void Initialize(Ref<DragonPopup> window);
  void UpdateDragonLevel();
  void InitializeDragonItems();
  // Scrolls a dragon's entry into view and returns it; null for one that is not listed.
  Ref<DragonItem> Reveal(int dragonIdx);
  // Makes another dragon the one in use, in a running battle too.
  void SelectDragon(int idx);
  void CheckFirstBuyBtn();
  static bool HasBoughtEventDragon();

  void OnCreate() override;

 private:
  void InitDragon();

  Ref<DragonPopup> popup;
};

}  // namespace kestrune
