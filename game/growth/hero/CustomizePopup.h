#pragma once

#include <map>
#include <vector>

#include "engine/scene/Event.h"
#include "game/growth/hero/HeroFrame.h"
#include "game/growth/hero/costumes/ICustomizablePopup.h"

namespace kestrune {

class HeroPopup;

// The wardrobe of the hero window. Choices dress the preview at once, and are saved when the tab is left.
class CustomizePopup : public HeroFrame, public ICustomizablePopup {
  CONTENT(CustomizePopup);

 public:
  FIELD(Ref<class Label>, TitleText);
  // Weapons, hats, hair, faces, clothes, scarves, sets.
  FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(std::vector<Ref<Object>>, CategoryDot);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, CustomizeItemPrefab);
  FIELD(Ref<class ScrollView>, CustomSetScroll);
  FIELD(std::vector<Ref<class CustomizeSetItem>>, CustomizeSetItems);
  // Back to the look that the tab was opened with.
  FIELD(Ref<class Button>, PrevCustomBtn);
  FIELD(Ref<class CustomEquipPopup>, EquipPopup);

  // --- What is worn.
  FIELD(Ref<class Image>, Weapon);
  FIELD(Ref<class Image>, Head);
  FIELD(Ref<class Image>, Neck);
  FIELD(Ref<class Image>, Armor);
  FIELD(Ref<class Image>, Face);
  FIELD(Ref<class Image>, Hair);

  // --- What all owned costumes give together.
  FIELD(Ref<class Label>, ATKBonus);
  FIELD(Ref<class Label>, HPBonus);
  FIELD(Ref<class Label>, DEFBonus);
  FIELD(Ref<class Label>, CustomCombatPower);

  // The entries of the open category.
  std::vector<Ref<class CustomizeItem>> CustomizeItems;
  // What the preview is trying on, by slot.
  std::map<CustomizeType, int> customizingDic;

  void Initialize(Ref<HeroPopup> heroPopup);
  void DisableFrame() override;
  void UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slotProperty,
                          std::string_view attachmentProperty) override;
  void SaveToCustomizingDic(CustomizeType type, const CustomizeData& data) override;
  void SetEquippedCustomItems(const std::map<CustomizeType, int>& worn);
  void ActivateEquipPopup(int customId, Action equipAction);

  void OnCreate() override;
  void OnHide() override { DisableFrame(); }

 private:
  void SelectCategory(int category);
  void CheckCategoryDot();
  void InitCustomItemList(CustomizeType type);
  void InitCustomSetList();
  void UpdateCustomBonusStat();
  void ShowHat(bool shown);
  void Revert();

  Ref<HeroPopup> popup;
  std::map<CustomizeType, int> prevCustom;
  bool CustomNotChanged = true;
};

}  // namespace kestrune
