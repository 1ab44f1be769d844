#pragma once

#include <string>
#include <vector>

#include "game/app/Texts.h"
#include "game/growth/items/ItemGrid.h"
#include "game/rules/ItemData.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// A page that breaks chosen items into a currency: grade filter, list, total and hammer (template Items/HammerPage).
// Items and yield change hands at the press; the animation only shows it, and the page takes no input meanwhile.
class HammerPage : public SubPopup {
  CONTENT(HammerPage);

 public:
  FIELD(Ref<ItemGrid>, Scroll);
  FIELD(Ref<class DropDown>, Option);
  FIELD(Ref<Object>, ItemEmptyText);
  FIELD(Ref<Object>, DecomposeResult);
  FIELD(Ref<class Skeleton>, HammerAnim);
  FIELD(Ref<class Button>, DecomposeAllBtn);
  FIELD(Ref<class Button>, DecomposeBtn);
  // The animation of a cell that breaks.
  FIELD(std::string, CellEffect);
  // The filter offers "all" and so many grades, whose names follow this text.
  FIELD(int, FilterGrades, 7);
  FIELD(int, FirstGradeText, Texts::Grades);
  // Asked before anything above grade 3 is broken.
  FIELD(int, ConfirmText, 100084);
  FIELD(int, NothingChosenText, 100085);

  // The indexes of the chosen cells, in the order of choosing.
  std::vector<int> DecomposeList;

  // Lists anew by the filter, from the top and with nothing chosen.
  void RefreshItems();
  void AddDecomposeList(int index);
  void RemoveDecomposeList(int index);
  bool IsBusy() const { return isBusy; }

  void OnCreate() override;
  void OnHide() override;

 protected:
  // Starts with all grades.
  void Reset();

  // Every copy that is held, in the order of the list.
  virtual std::vector<GridItem> HeldItems() const = 0;
  virtual void ShowTotal(const std::vector<GridItem>& chosen) = 0;
  // Takes one copy away; false when none is held any more.
  virtual bool Take(const GridItem& item) = 0;
  // Grants the yield of what was taken and tells it for the reward window.
  virtual std::vector<ItemData> Pay(const std::vector<GridItem>& taken) = 0;
  virtual void Leave() = 0;

 private:
  void Close() override;
  std::vector<GridItem> Chosen() const;
  void Toggle(int index);
  void SelectAll();
  void AskAndDecompose();
  void Decompose();
  Routine ShowDecomposition(std::vector<ItemData> rewards);

  bool isBusy = false;
};

}  // namespace kestrune
