#include "game/growth/dragons/DungeonShortcut.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/net/ContentLocks.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {}  // namespace

void DungeonShortcut::Show(Button& button, Object& dot, int tickets) const {
  const bool invites = tickets >= 1 && Root::Instance()->UserData->Tutorial >= litAt;
  SetButtonSprite(button, invites ? BlueButton : GrayButton);
  dot.SetShown(invites);
}

void DungeonShortcut::Follow() const {
  if (Root::Instance()->UserData->Tutorial < opensAt) return Toast(Texts::NotOpenYet);
  if (IsLockedByServer(&RemoteData::DungeonLock)) return;
  ContentUI& windows = ContentUI::Instance();
  windows.DragonPopup->CloseBtn->Press();
  OpenDungeonsAt(dungeon, {&windows, [tab = tab] { ShownContentUI().ActivateDragon(tab); }});
}

}  // namespace kestrune
