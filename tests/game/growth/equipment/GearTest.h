/*
 * Gives the equipment tests a player with windows and no stored settings, and short ways to press
 * grid cells, answer questions and reload the state. SetUp clears the settings before it makes the
 * windows, so nothing from an earlier test can reach them. SaveAndReload overwrites the state
 * object in place, which keeps the reference user valid.
 */
#pragma once

#include "engine/base/Settings.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/data/GameData.h"
#include "game/growth/items/ItemGrid.h"
#include "game/state/UserData.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/TwoButtonPopup.h"
#include "harness/GearedPlayer.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

// A player for whom equipment, jewels and runes are open, with the windows made.
class GearTest : public ItemWindowsTest {
 protected:
  void TearDown() override { Settings::DeleteAll(); }
  void SetUp() override {
    Settings::DeleteAll();
    MakeWindows();
    root->serverData = false;
    user.Tutorial = Tutorial::EquipmentSlot;
    user.CurrentStage = 20;
  }

  bool IsToast(int text) { return Toast() == LocalizedText(text); }
  bool IsAsking() const { return dialog->TwoButtonPop->object->IsShownInTree(); }
  void Answer(bool yes) { (yes ? dialog->TwoButtonPop->OKBtn : dialog->TwoButtonPop->CancelBtn)->Press(); }

  // Searches the visible cells by their Index, not by their position. A miss marks the test as
  // failed but does not end it.
  static void PressCell(const ItemGrid& grid, int index) {
    for (const Ref<ItemCell>& cell : grid.VisibleCells())
      if (cell->Index == index) return cell->Button->Press();
    ADD_FAILURE() << "no cell " << index;
  }
  static std::vector<int> IdsOf(const ItemGrid& grid) {
    std::vector<int> ids;
    for (const GridItem& entry : grid.Entries()) ids.push_back(entry.id);
    return ids;
  }

  // Closes everything, and replaces the state by what its documents hold.
  void SaveAndReload() {
    content.CloseAllContent();
    UserData loaded(user.Tables);
    // Topics from Account on are not copied and come back as a new UserData has them.
    for (int topic = 0; topic < int(UserData::DataType::Account); ++topic)
      loaded.SetSaveData(UserData::DataType(topic), user.GetSaveData(UserData::DataType(topic)));
    user = loaded;
  }

  UserData& user = *root->UserData;
};

}  // namespace kestrune
