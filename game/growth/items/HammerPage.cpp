#include "game/growth/items/HammerPage.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Image.h"
#include "game/app/Localized.h"
#include "game/growth/items/Hammer.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(HammerPage);

namespace {

constexpr int AllGradesText = 6250;
constexpr int HighestPlainGrade = 3;

}  // namespace

void HammerPage::OnCreate() {
  Scroll->OnTap.Add(this, &HammerPage::Toggle);
  Option->OnChange.Add(this, [this](int) {
    if (!isBusy) RefreshItems();
  });
  DecomposeAllBtn->OnClick.Add(this, &HammerPage::SelectAll);
  DecomposeBtn->OnClick.Add(this, &HammerPage::AskAndDecompose);
  BindUIEventListener();
}

void HammerPage::OnHide() {
  SubPopup::OnHide();
  isBusy = false;
}

void HammerPage::Close() {
  if (!isBusy) Leave();
}

void HammerPage::Reset() {
  Option->Options.assign(1, Localized(AllGradesText));
  for (int grade = 0; grade < FilterGrades; ++grade) Option->Options.push_back(Localized(FirstGradeText + grade));
  Option->SetValueSilently(0);
  HammerAnim->object->Hide();
  ItemEmptyText->Hide();
  RefreshItems();
}

// --- The selection

void HammerPage::RefreshItems() {
  std::vector<GridItem> listed = HeldItems();
  if (const int option = Option->Value(); option > 0)
    std::erase_if(listed, [option](const GridItem& item) { return item.grade >= option; });
  Scroll->SetEntries(std::move(listed));
  Scroll->ScrollToFirst();
  DecomposeList.clear();
  DecomposeResult->Show();
  ShowTotal({});
}

std::vector<GridItem> HammerPage::Chosen() const {
  std::vector<GridItem> chosen;
  for (const int index : DecomposeList) chosen.push_back(Scroll->Entries().at(index));
  return chosen;
}

void HammerPage::AddDecomposeList(int index) {
  if (!Scroll->IsSelected(index)) DecomposeList.push_back(index);
  Scroll->SetSelected(index, true);
}

void HammerPage::RemoveDecomposeList(int index) {
  std::erase(DecomposeList, index);
  Scroll->SetSelected(index, false);
}

void HammerPage::Toggle(int index) {
  if (isBusy) return;
  Scroll->IsSelected(index) ? RemoveDecomposeList(index) : AddDecomposeList(index);
  ShowTotal(Chosen());
}

void HammerPage::SelectAll() {
  if (isBusy) return;
  for (int index = 0; index < int(Scroll->Entries().size()); ++index) AddDecomposeList(index);
  ShowTotal(Chosen());
}

// --- The blow

void HammerPage::AskAndDecompose() {
  if (isBusy) return;
  if (DecomposeList.empty()) return Toast(NothingChosenText);
  if (std::ranges::none_of(Chosen(), [](const GridItem& item) { return item.grade > HighestPlainGrade; }))
    return Decompose();
  Confirm(Localized(ConfirmText), Action(this, [this] { Decompose(); }));
}

void HammerPage::Decompose() {
  if (isBusy || !object->IsShownInTree()) return;
  std::vector<GridItem> taken;
  for (const GridItem& item : Chosen())
    if (Take(item)) taken.push_back(item);
  if (taken.empty()) return RefreshItems();
  isBusy = true;
  StartRoutine(ShowDecomposition(Pay(taken)));
}

Routine HammerPage::ShowDecomposition(std::vector<ItemData> rewards) {
  std::vector<Ref<Object>> frames;
  for (const Ref<ItemCell>& cell : Scroll->VisibleCells()) frames.push_back(cell->IconBG->object);
  co_await StrikeWithHammer(HammerAnim, frames);

  Ref<Skeleton> last;
  for (const Ref<ItemCell>& cell : Scroll->VisibleCells()) {
    if (!Scroll->IsSelected(cell->Index)) continue;
    cell->IconBG->object->Hide();
    cell->Selected->Hide();
    PlayOnce(last = cell->DecomposeEffect, CellEffect);
  }
  // The effect also ends when its cell is scrolled away.
  co_await Until{[last] { return !last || !last->object->IsShownInTree(); }};

  isBusy = false;
  ShowRewards(rewards);
  RefreshItems();
}

}  // namespace kestrune
