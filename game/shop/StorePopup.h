#pragma once

#include <cstdint>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The shop: eight categories, each with a panel of its own.
class StorePopup : public ContentWindow {
  CONTENT(StorePopup);

 public:
  // The indexes of `CategoryBtn` and `Category`.
  enum Tab { SummonPacks, Costumes, Jewels, Runes, DailyShop, RubyPacks, Packages, EventPackages };

  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Label>, DragonTear);
  FIELD(Ref<class Label>, CostumeTicket);
  FIELD(Ref<Object>, DragonTearInfo);
  FIELD(Ref<Object>, CustomTicketInfo);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(std::vector<Ref<class StoreItem>>, StoreItems);
  FIELD(std::vector<Ref<class RubyItem>>, RubyItems);
  FIELD(std::vector<Ref<class Button>>, CategoryBtn);
  FIELD(std::vector<Ref<Object>>, Category);
  // Each lock covers its category's button.
  FIELD(Ref<class Button>, JewelLockBtn);
  FIELD(Ref<class Button>, RuneLockBtn);
  FIELD(Ref<class Button>, CustomLockBtn);
  FIELD(Ref<Object>, JewelCategoryUnlocked);
  FIELD(Ref<Object>, RuneCategoryUnlocked);
  FIELD(Ref<Object>, CustomCategoryUnlocked);
  FIELD(Ref<Object>, JewelDot);
  FIELD(Ref<Object>, RuneDot);
  FIELD(Ref<Object>, StoreDot);
  FIELD(Ref<Object>, GachaDot);
  FIELD(Ref<Object>, PackFreeDot);
  FIELD(Ref<Object>, EventPackFreeDot);
  FIELD(Ref<Object>, CostumePackFreeDot);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Countdown>, DailyStoreTimer);
  FIELD(Ref<class EventPackageListPopup>, EventPackageListPopup);
  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  // As a touch on it would: a category that is locked only tells when it opens.
  void PressCategory(int tab);
  void InitializeStoreItems();
  void InitializeRubyItems();
  void DeactivateAllCategory();
  void ActivateDailyStoreTimer();
  void ActivateEventPackageListPopup(int index);
  // Shows the limits and gifts of the new day, week or month.
  void RefreshAfterReset();
  void OnBackButtonPressed() override;

  void ChangeDia(std::int64_t dia);
  void ChangeTear(int tears);
  void ChangeCostumeTicket(int tickets);

  // For the panels to call after a claim or an opening. The first three also set their category's lock.
  void CheckJewelDot();
  void CheckRuneDot();
  void CheckCostumeFreeDot();
  void CheckEventPackFreeDot();
  void CheckPackFreeDot();
  void CheckGachaDot();

 private:
  void BindButtons() override;
  void Close() override;
  void Select(int tab);
  void CheckDots();
};

}  // namespace kestrune
