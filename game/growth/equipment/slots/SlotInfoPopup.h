#pragma once

#include "engine/base/Color.h"
#include "engine/base/Setting.h"
#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"
#include "game/growth/equipment/slots/SlotRules.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

class EquipmentFrame;
class HeroEquipmentSlot;

// 1 while a slot's level-up repeats by itself.
inline constexpr Setting<int> RepeatSlotUpgrade{"EquipSlotUpToggle"};

// One equipment slot: its piece, its paid level-up with the result, and its jewel sockets.
class SlotInfoPopup : public SubPopup {
  CONTENT(SlotInfoPopup);

 public:
  FIELD(Ref<class Button>, PrevSlotInfoBtn);
  FIELD(Ref<class Button>, NextSlotInfoBtn);
  // The popup's main page, hidden while the jewel inventory is open.
  FIELD(Ref<Object>, InfoBG);

  // --- The piece.
  FIELD(Ref<class SlotItemPanel>, ItemPanel);
  FIELD(Ref<class Label>, SlotName);
  FIELD(Ref<class Label>, ATK);
  FIELD(Ref<class Label>, HP);
  FIELD(Ref<class Label>, DEF);

  // --- The sockets.
  FIELD(Ref<class SocketPanel>, Sockets);
  FIELD(Ref<class Button>, SocketInventoryBtn);
  FIELD(Ref<class Button>, GetSocketBtn);
  FIELD(Ref<Object>, InventoryLocked);
  FIELD(Ref<Object>, InventoryUnLocked);
  FIELD(Ref<class Label>, InventoryLockedText);
  FIELD(Ref<class JewelInventory>, SocketInventory);

  // --- The level. Widgets whose names end in 2 or begin with Up lie on the result panel.
  FIELD(Ref<class Label>, SlotLevel);
  FIELD(Ref<class Label>, BonusStatTitle);
  FIELD(Ref<class Label>, SlotBonusStat);
  FIELD(Ref<class Label>, BeforeBonusStat);
  FIELD(Ref<class Label>, AfterBonusStat);
  FIELD(Ref<class Label>, SuccessRate);
  FIELD(Ref<class Label>, FailCount);
  FIELD(Ref<class Label>, CorrectionRate);
  FIELD(Ref<class Label>, SuccessRate2);
  FIELD(Ref<class Label>, FailCount2);
  FIELD(Ref<class Label>, CorrectionRate2);
  FIELD(Ref<class Label>, EquipmentDia);
  FIELD(Ref<class Label>, UpEquipmentDia);
  FIELD(Ref<class Label>, LevelUpDia);
  FIELD(Ref<class Label>, UpLevelUpDia);
  FIELD(Ref<class Button>, GetDiaBtn);
  FIELD(Ref<class Button>, LevelUpBtn);
  FIELD(Ref<Object>, LevelUpLocked);
  FIELD(Ref<Object>, LevelUpUnlocked);
  FIELD(Ref<class Label>, LevelUpUnlockStage);
  FIELD(Ref<Object>, LevelUpDot);
  FIELD(Ref<class Toggle>, EquipSlotUpToggle);
  FIELD(Ref<class Button>, FirstBuyBtn);
  FIELD(Ref<Object>, FirstBuyNotice);

  // --- The result panel.
  FIELD(Ref<Object>, UpgradeAni);
  FIELD(Ref<class SlotItemPanel>, UpgradeEquipment);
  FIELD(Ref<class Skeleton>, UpgradeEffect);
  FIELD(Ref<class Skeleton>, CharAnim);
  FIELD(Ref<Object>, UpgradeStat);
  FIELD(Ref<class Label>, UpgradeStatName);
  FIELD(Ref<class Label>, UpgradePrevStat);
  FIELD(Ref<class Label>, UpgradeCurrStat);
  FIELD(Ref<class Label>, UpgradeLevel);
  FIELD(Ref<class Label>, UpgradeResult);
  FIELD(Ref<class Button>, UpgradeAgainBtn);
  FIELD(Ref<class Button>, UpgradeCloseBtn);
  FIELD(Ref<class Button>, DisableCompleteBtn);
  FIELD(Ref<Object>, NoticeClose);
  FIELD(Color, FailColor);
  FIELD(Color, SuccessColor);
  FIELD(Color, UpgradeColor);

  Ref<HeroEquipmentSlot> Slot;

  void Initialize(Ref<HeroEquipmentSlot> slot, int index);
  void UpdateJewelSocket();
  // After the slot's level or jewels have changed: its sockets here and on the tab, the dots and the tab's power.
  void RefreshSlot();
  void CheckFirstBuyBtn();
  void ChangeEquipmentDia(int dia);
  // One paid attempt. It is saved before its animation starts.
  void DoLevelUp();
  int GetLevelUpDia() const { return growth.Price(); }
  // True when the automatic repeat is on and another attempt can be paid for.
  bool IsCompleteUpgrade() const;

  void OnCreate() override;
  void OnHide() override;
  void OnBackButtonPressed() override;

 private:
  Ref<EquipmentFrame> Frame() const;
  std::string StatText(float bonus, std::string_view format) const;
  void ShowPiece();
  void ShowLevel();
  void ShowChance();
  void ShowNeighbour(int step);
  void OpenInventory();
  void GoToDungeon();
  void GoToStore();
  // Closes the hero window; the action brings the player back to this slot.
  Action Leave();

  void BindResultPanel();
  Routine ActivateUpgradeEffect(bool isSuccess);
  void StartUpgradeEffect(int shownLevel);
  void ShowOutcome(bool isSuccess);
  void SetFinished(bool isFinished);

  int idx = 0;
  SlotGrowth growth{0};
  // Tells the rest of the game of the last attempt; set until its result is shown or the popup is hidden.
  Action announce;
  RoutineHandle upgradeRoutine;
};

}  // namespace kestrune
