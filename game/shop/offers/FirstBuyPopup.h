#pragma once

#include <vector>

#include "game/ui/ClockWindow.h"

namespace kestrune {

// The offers that can be bought once: a companion for a limited time, a dragon, and goods for the equipment slots.
class FirstBuyPopup : public ClockWindow {
  CONTENT(FirstBuyPopup);

 public:
  FIELD(Ref<class Skeleton>, PrevDragonAnim);
  FIELD(Ref<class Skeleton>, DragonAnim);
  // One picture for each kind.
  FIELD(std::vector<Ref<Object>>, Contents);
  FIELD(std::vector<Ref<Object>>, DragonInfoUIList);
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Valuation);
  // The texts of the five products, in the order of their ids.
  FIELD(std::vector<int>, ValuationKey);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Label>, Price);
  FIELD(std::vector<Ref<class PackRewardItem>>, PackRewardItems);
  FIELD(Ref<class OfferInfoPopup>, InfoPopup);
  FIELD(Ref<class Button>, InfoBtn);
  FIELD(Ref<class Button>, CurrDragonInfoBtn);
  FIELD(Ref<class Button>, UpgradeDragonInfoBtn);
  FIELD(Ref<class Button>, RubyButton);
  // Run once, when the player has closed the window.
  Action OnCloseAction;

  void Initialize(Ref<ContentUI> container);
  void InitWithCharacter(int productID);
  void InitWithDragon(int productID);
  void InitWithSlotUpgrade(int productID);
  // Closes the companion's offer when its time is up.
  void UpdateTimer();

 private:
  enum Kind { Character, Dragon, SlotUpgrade };

  void Fill(Kind kind, int productID, int valuation, int title);
  void InitRewardItem();
  int& DailyClaims() const;
  void CheckDailyFree();
  void CheckOfferButtons();
  void ClaimDailyFree();
  void ShowDragonInfo(bool offered);
  void Buy();
  void BindButtons() override;
  void OnSecond() override;
  void Close() override;

  const struct IAPData* data = nullptr;
  Kind content = Character;
};

}  // namespace kestrune
