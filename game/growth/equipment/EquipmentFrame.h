#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Held.h"

namespace kestrune {

struct Equipment;
struct EquipmentData;
class HeroPopup;

// The equipment tab of the hero window: the nine slots, the bag, selling, and the equipment box with its level.
class EquipmentFrame : public Component {
  CONTENT(EquipmentFrame);

 public:
  // --- Slots and bag.
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  // By the type of equipment.
  FIELD(std::vector<Ref<class HeroEquipmentSlot>>, EquipmentSlots);
  FIELD(Ref<class EquipmentItemView>, EquipmentItemView);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, ItemCount);
  FIELD(Ref<Object>, EmptyBag);
  FIELD(Ref<class Label>, SellGold);
  FIELD(Ref<Object>, NormalGroup);
  FIELD(Ref<class Button>, SortBtn);
  FIELD(Ref<class Label>, SortText);
  FIELD(Ref<class Button>, CharacterStatBtn);
  FIELD(Ref<class Button>, SellBtn);
  FIELD(Ref<class Button>, SellGradeBtn);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<Object>, EquipNotice);
  FIELD(Ref<Object>, SellNotice);

  // --- The box.
  FIELD(Ref<class Skeleton>, BoxAnim);
  FIELD(Ref<class Label>, BoxCount);
  FIELD(Ref<class WidgetGroup>, HighgradeEquipment);
  FIELD(Ref<class Image>, HighgradeEquipmentIcon);
  FIELD(Ref<class Template>, GetCoinPrefab);
  FIELD(Ref<class Button>, CreateAutoBtn);
  FIELD(Ref<class Label>, CreateAutoText);
  FIELD(Ref<class Button>, InfoBtn);
  FIELD(Ref<Object>, CreateNotice);
  FIELD(Ref<Object>, NewNotice);

  // --- Its level: a gauge of four paid steps, then a timer.
  FIELD(Ref<class Label>, BoxLevel);
  FIELD(Ref<Object>, LevelGaugeGruop);
  FIELD(Ref<class Button>, GaugeLock);
  FIELD(Ref<Object>, GaugeUnlock);
  FIELD(Ref<Object>, MaxLevel);
  FIELD(Ref<class Image>, LevelUpStepGauge);
  FIELD(Ref<class Button>, LevelUpBtn);
  FIELD(Ref<class Label>, LevelUpGold);
  FIELD(Ref<Object>, LevelUpNotice);
  FIELD(Ref<Object>, LevelUpTimerGroup);
  FIELD(Ref<class Label>, LevelUpTimer);
  FIELD(Ref<class Button>, AddAccelrateBtn);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<Object>, AccelerateBtnDot);

  // --- Popups.
  FIELD(Ref<class SlotInfoPopup>, SlotInfoPopup);
  FIELD(Ref<class EquipmentSellPopup>, SellPopup);
  FIELD(Ref<class EquipmentSellOptionPopup>, SellOptionPopup);
  FIELD(Ref<class EquipmentCreateOptionPopup>, CreateOptionPopup);
  FIELD(Ref<class EquipmentBoxInfoPopup>, BoxInfoPopup);

  // While set, a tap picks a piece for `SellList` instead of showing it.
  bool IsSellMode = false;
  std::vector<Held<Equipment>> SellList;
  // The ids of the pieces that would improve a slot, at most one for each.
  std::vector<int> ChangeList;
  // The ids of pieces that were made while the tab was shown, until the list has revealed them.
  std::vector<int> AddedEquipmentList;
  // Set by the guide: the next opening points at the first slot; the next opened boxes lead to the equip button.
  bool IsSlotUpgradeTutorial = false, OnTutorial = false;

  void Initialize(Ref<HeroPopup> window);
  void HidePopups();

  // --- Slots and bag.
  void LoadEquipment();
  void UpdateEquipmentSlots();
  void UpdateSlotDots();
  void UpdateEquipmentJewels();
  void UpdateCombatPower();
  void UpdateItems();
  void SetChangeEquipments();
  bool IsCandidate(const Equipment& piece) const;
  void SortByGrade(std::vector<Held<Equipment>>& list) const { Sort(list, true); }
  void SortByLevel(std::vector<Held<Equipment>>& list) const { Sort(list, false); }
  // Shows a piece that has just been put on.
  void ShowEquipped(Held<Equipment> piece);
  // To be called after pieces were put on or sold, here or elsewhere.
  void RefreshBag();
  void ActivateSlotInfo(Ref<HeroEquipmentSlot> slot, int index);
  void ActivateEquipmentInfo(Held<Equipment> equipment);

  // --- Dots.
  void CheckEquipNotice();
  void CheckCreateNotice();
  void CheckNewNotice(bool anim);
  void CheckSellNotice();
  void CheckLevelUpNotice(double gold);
  void ChangeGold(double gold);
  void ChangeBoxCount(int count);

  // --- Selling.
  // Pays the gold of the pieces that were sold automatically too.
  void SellAllEquipments(const std::vector<Held<Equipment>>& equipmentList);
  // Asks for the highest grade to sell, then shows the pieces that would go. Those that would improve a slot stay.
  void AskForGradeToSell();
  void SellPicked();
  void SetSellList();
  void ActivateMultiEquipmentSell(const std::vector<Held<Equipment>>& equipmentList);
  void UpdateSellGold();

  // --- The box level.
  void UpdateBoxLevelInfo();
  void UpdateBoxLevelTimer();
  void CheckBoxLevelTimer();
  void UpdateAdButton();
  void AddBoxExp();
  void UpgradeBoxLevel();
  std::int64_t GetBoxLevelUpTimeSecond() const;
  void CheckBoxCountOptionOpened();
  void CheckBoxGradeOptionOpened();

  // --- Opening boxes, which the main screen does.
  void UpdateEquipmentBoxButton();
  // To be called after automatic opening was switched on or off.
  void RefreshAutoCreate();
  // Lists the new pieces after so many real seconds.
  void InitEquipmentItems(float time);
  void SetInitialBoxAnim();
  void SetBoxAnim(bool isHighGrade);
  void SetHighGradeAnim(const EquipmentData& data);
  void AddGetCoin(double amount);

  void OnCreate() override;
  void OnHide() override;

 private:
  void Sort(std::vector<Held<Equipment>>& list, bool byGrade) const;
  void ToggleSort();
  void EquipBest();
  void AskAndSellAll();
  void CheckSlotInfotutorial();
  void CheckHeroNotices();
  void BindBoxButtons();
  void BindLevelButtons();
  void ToggleAutoCreate();
  void RevealHighGrade();

  Ref<HeroPopup> heroPopup;
  bool isSortModGrade = true;
};

}  // namespace kestrune
