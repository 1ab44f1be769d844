#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// Chooses how many fertilisers of which kind a growing plant gets.
class FertPopup : public SubPopup {
  CONTENT(FertPopup);

 public:
  FIELD(std::vector<Ref<class Button>>, FertBtns);
  FIELD(Ref<class Label>, FertBasic);
  FIELD(Ref<class Label>, FertPro);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Label>, UseCount);
  FIELD(Ref<class Label>, TotalAccelerateTime);
  FIELD(Ref<class Button>, Add);
  FIELD(Ref<class Button>, Add10);
  FIELD(Ref<class Button>, Subtract);
  FIELD(Ref<class Button>, Subtract10);
  FIELD(Ref<class Button>, UseBtn);

  // Opens it.
  void Initialize(Ref<class FarmField> plot);
  // As many as would ripen the plant, whether the player has them or not.
  int GetMaxUsableTicketByTime() const;
  static int GetFertCount(int kind);

 private:
  void BindButtons() override;
  void Select(int kind);
  void SetCount(int ferts);
  void Use();

  Ref<FarmField> field;
  int selectedIdx = 0, count = 0;
};

}  // namespace kestrune
