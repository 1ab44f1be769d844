#pragma once

#include <vector>

#include "game/growth/cards/UpgradeItem.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

class Template;

// Shows the cards that one press of "upgrade all" has raised.
class UpgradeAllPopup : public ContentWindow {
  CONTENT(UpgradeAllPopup);

 public:
  FIELD(Ref<Object>, Content);
  FIELD(Ref<Template>, UpgradeItemPrefab);

  // Run once, when the player has closed the window.
  Action CloseAction, CombatPowerAlertAction;

  void Initialize(const std::vector<UpgradeData>& upgradeList);
  const std::vector<Ref<UpgradeItem>>& Items() const { return upgradeItemList; }

 private:
  void Close() override;
  Routine AnimateItemRoutine();
  void ClearItemList();

  std::vector<Ref<UpgradeItem>> upgradeItemList;
};

}  // namespace kestrune
