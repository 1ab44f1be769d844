#pragma once

#include <string_view>

#include "game/growth/GrowthWindow.h"

namespace kestrune {

struct FusionRune;

// The dragon window: levels, training, relics, the sword and its runes.
class DragonPopup : public GrowthWindow {
  CONTENT(DragonPopup);

 public:
  enum Tab { DragonTab, AbilityTab, RelicTab, SwordTab, RuneTab };

  // --- Each tab has a panel above and a frame below.
  FIELD(Ref<class DragonInfo>, DragonInfo);
  FIELD(Ref<class DragonAbilityInfo>, DragonAbilityInfo);
  FIELD(Ref<class DragonRelicInfo>, DragonRelicInfo);
  FIELD(Ref<class DragonSwordInfo>, DragonSwordInfo);
  FIELD(Ref<class DragonSwordRuneInfo>, DragonSwordRuneInfo);
  FIELD(Ref<class DragonFrame>, DragonFrame);
  FIELD(Ref<class DragonRelicFrame>, DragonRelicFrame);
  FIELD(Ref<class DragonAbilityFrame>, DragonAbilityFrame);
  FIELD(Ref<class DragonSwordFrame>, DragonSwordFrame);
  FIELD(Ref<class DragonSwordRuneFrame>, DragonSwordRuneFrame);

  FIELD(Ref<class DragonEquipPopup>, DragonEquipPopup);
  FIELD(Ref<class SpecialDragonEquipPopup>, SpecialDragonEquipPopup);
  FIELD(Ref<class DragonSwordEquipPopup>, DragonSwordEquipPopup);
  FIELD(Ref<class SwordRuneDecompose>, SwordRuneDecompose);
  FIELD(Ref<class SwordRuneFusion>, SwordRuneFusion);
  FIELD(Ref<class SwordRuneFusionResult>, FusionResult);

  FIELD(Ref<Object>, DragonNotice);
  FIELD(Ref<Object>, AbilityNotice);
  FIELD(Ref<Object>, RelicNotice);
  FIELD(Ref<Object>, SwordNotice);
  FIELD(Ref<Object>, RuneNotice);
  FIELD(Ref<Object>, AbilityNewDot);
  FIELD(Ref<Object>, RelicNewDot);
  FIELD(Ref<Object>, SwordNewDot);
  FIELD(Ref<Object>, SwordRuneNewDot);

  // --- The counter of each tab.
  FIELD(Ref<Object>, FruitObj);
  FIELD(Ref<Object>, PieObj);
  FIELD(Ref<Object>, RelicTicketObj);
  FIELD(Ref<Object>, DragonSkinObj);
  FIELD(Ref<Object>, RuneTicketObj);
  FIELD(Ref<class Label>, Fruit);
  FIELD(Ref<class Label>, Pie);
  FIELD(Ref<class Label>, RelicTicket);
  FIELD(Ref<class Label>, DragonSkin);
  // The dragon tears.
  FIELD(Ref<class Label>, RuneTicket);

  FIELD(Ref<Object>, CombatPowerObj);
  FIELD(Ref<class Image>, DragonButtonIcon);
  FIELD(Ref<class Button>, SpecialDragonBtn);

  // `idx` is the tab on which the window opens.
  void Initialize(int idx);
  void DisableAllFrame();

  void CheckDragonNotice();
  void CheckAbilityNotice();
  void CheckRelicNotice();
  void CheckDragonSwordNotice();
  void CheckRuneNotice();

  void ChangeDragonFruit(int amount);
  void ChangeDragonPie(int amount);
  void ChangeRelicTicket(int amount);
  void ChangeDragonSkin(int amount);
  void ChangeTear(int amount);
  void UpdateDragonButtonIcon();

  void ActivateDragonEquipPopup(int dragonIdx);
  void ActivateSpecialDragonEquipPopup(int specialDragonIdx);
  void ActivateDragonSwordEquipPopup(int swordIdx);
  void ActivateSwordRuneDecompose();
  void ActivateSwordRuneFusion();
  void ActivateRuneFusionResult(const FusionRune& rune);

 private:
  void BindButtons() override;
  void Close() override;
  bool IsUnlocked(int tab) const override;
  void OnTabPressed(int tab) override;
  void UpdateUnlockStage();
  // Hides both dots of a tab, or marks it as new. True when the caller has to decide about the red dot.
  bool BeginNoticeCheck(int tab, std::string_view content, Object& newDot, Object& notice);
};

}  // namespace kestrune
