/*
 * Links a tab of the dragon window to a dungeon. Bind ties the button to Follow and the ticket
 * count to Show, and Follow hands over a callback that reopens the tab.
 */
#include "game/growth/dragons/DungeonShortcut.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/net/ContentLocks.h"
#include "game/rules/Dungeon.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

void DungeonShortcut::Bind(Ref<Button> button, Ref<Object> dot) const {
  // The handler holds a copy, so the shortcut itself need not outlive the button.
  button->OnClick.Add(button.Get(), [way = *this] { way.Follow(); });
  // This reacts to changes only, so the first state needs a separate call of Show.
  if (Root::Instance())
    Dungeon(dungeon).OnChangeTickets().Add(button.Get(), [=, way = *this](int) { way.Show(*button, *dot); });
}

void DungeonShortcut::Show(Button& button, Object& dot) const {
  const bool invites = Dungeon(dungeon).Tickets() >= 1 && Root::Instance()->UserData->Tutorial >= litAt;
  SetButtonSprite(button, invites ? BlueButton : GrayButton);
  dot.SetShown(invites);
}

void DungeonShortcut::Follow() const {
  // Both refusals come before the window is closed, so it stays open.
  if (Root::Instance()->UserData->Tutorial < opensAt) return Toast(Texts::NotOpenYet);
  if (IsLockedByServer(&RemoteData::DungeonLock)) return;
  ContentUI& windows = ContentUI::Instance();
  windows.DragonPopup->CloseBtn->Press();
  OpenDungeonsAt(dungeon, {&windows, [tab = tab] { ShownContentUI().ActivateDragon(tab); }});
}

}  // namespace kestrune
