#pragma once

#include <vector>

#include "game/town/TownScreen.h"

namespace kestrune {

struct DishData;

// The restaurant's kitchen. A dish is paid and credited at the press; the pot only shows it.
class CookContent : public TownScreen {
  CONTENT(CookContent);

 public:
  FIELD(std::vector<Ref<class CookIngredientItem>>, Ingredients);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, ExpText);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(Ref<class Label>, CookTicket);
  FIELD(Ref<class Button>, CookBtn);
  FIELD(Ref<class Button>, InventoryBtn);
  FIELD(Ref<class Button>, ProbabilityBtn);
  FIELD(Ref<Object>, Pot);
  FIELD(Ref<class Skeleton>, Spot);
  FIELD(Ref<class Skeleton>, CookFx);
  FIELD(Ref<class Skeleton>, CookResultFx);
  FIELD(Ref<Object>, ResultDishAnim);
  FIELD(std::vector<Ref<class Image>>, ResultDishIcon);
  FIELD(Ref<class Label>, ResultDishName);
  FIELD(Ref<class Button>, CloseAnimButton);
  FIELD(Ref<class IconLayer>, FlyingIcons);
  FIELD(Ref<class BoostParty>, Party);
  FIELD(Ref<class CookInventory>, Inventory);
  FIELD(Ref<class CookDecompose>, Decompose);
  FIELD(Ref<class CookProbabilityPopup>, ProbabilityPopup);

  void Initialize() override;
  // Cuts the stock of each ingredient down to its maximum, and shows it.
  void UpdateIngredients();
  // The inventory and the page for decomposing dishes replace one another.
  void ActivateInventory();
  void ActivateDecompose();
  void ActivateProbability();

  // Closes the picture of a dish before the restaurant, because closing the restaurant ends the day's party.
  void OnBackButtonPressed() override;

 private:
  void BindButtons() override;
  void OnTick() override { UpdateCookTicket(); }
  void UpdateCookTicket();
  void SetExp();
  // False, with a toast, when no ticket is left.
  bool CheckTicket() const;
  bool CheckIngredients();
  void Cook();
  void DoCook();
  Routine CookAnimation(const DishData* dish, int count);
  Routine ThrowIntoPot(int ingredient, float seconds);
  Routine PutAway(const DishData* dish, Vec3 from);

  bool onCookAnim = false;
};

}  // namespace kestrune
