#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

enum class Tutorial : int;

// What the hero window and the dragon window have in common: tabs that open one after another, their dots, and the
// combat power.
class GrowthWindow : public ContentWindow {
  CONTENT(GrowthWindow);

 public:
  FIELD(std::vector<Ref<class Button>>, CategoryBtns);
  // What covers each tab but the first while it is locked, and the labels on these covers.
  FIELD(std::vector<Ref<Object>>, UnlockBtns);
  FIELD(std::vector<Ref<class Label>>, UnlockText);
  FIELD(Ref<class Button>, CharacterStatBtn);
  FIELD(Ref<class Label>, CombatPower);

  void UpdateCombatPower();
  // Counts the combat power up.
  void CombatPowerAnim(std::int64_t currPower, std::int64_t totalPower);
  void CheckUnlock();
  void ResetBtns();

  void OnHide() override;

 protected:
  void BindButtons() override;
  virtual bool IsUnlocked(int tab) const = 0;
  virtual void OnTabPressed(int tab) = 0;
  // Plays the sound of a tab and lights its button.
  void MarkTab(int tab);
  void SetUnlockStage(int tab, Tutorial tutorial);
  // Hides the red dot of a tab. The first call for a new content shows the tab's mark "new" and returns true; any other
  // call hides that mark, too.
  static bool ShowNewOnce(std::string_view content, Object& newDot, Object& notice);
  static bool HasReached(Tutorial tutorial);

 private:
  Routine CombatPowerTextAnim(std::int64_t currPower, std::int64_t totalPower);

  RoutineHandle combatPowerCorou;
};

}  // namespace kestrune
