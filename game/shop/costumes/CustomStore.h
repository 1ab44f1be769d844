#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

// The shop's tab of costumes, with a hero who tries them on, and a page of costume tickets.
class CustomStore : public Component {
  CONTENT(CustomStore);

 public:
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Label>, ATK);
  FIELD(Ref<class Label>, HP);
  FIELD(Ref<class Label>, DEF);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, SelectedItemName);
  FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(Ref<class Button>, ResetBtn);
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Button>, CustomBtn);
  FIELD(Ref<class Button>, TicketPackBtn);
  FIELD(Ref<Object>, CostumePackFreeDot);
  FIELD(Ref<Object>, CustomList);
  FIELD(Ref<class CustomTicketPackList>, TicketPackList);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, CustomStoreItemPrefab);
  std::vector<Ref<class CustomStoreItem>> StoreItems;
  Dresser Preview;
  // What the list shows.
  CustomizeType SelectedType{};

  void Initialize();
  void CheckCostumeFreeDot();
  void UpdateCustomBonusStat();
  void UpdateCombatPower();
  void InitCustomItemList(CustomizeType type);
  void SelectItem(Ref<CustomStoreItem> item);
  void ResetSelect();
  // Dresses the preview in what the player wears, and in nothing else.
  void LoadAttachment();

  void OnCreate() override;

 private:
  void ShowPage(bool tickets);
  void SelectType(int button);
  void UpdateSelectedItemUI();
  void AskToBuy();
  void AddItem(const CustomizeData& row);

  Ref<CustomStoreItem> selectedItem;
};

}  // namespace kestrune
