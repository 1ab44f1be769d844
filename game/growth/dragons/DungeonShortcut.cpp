#include "game/growth/dragons/DungeonShortcut.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/growth/Widgets.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/RemoteData.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr int LockedText = 100001;

}  // namespace

void DungeonShortcut::Show(Button& button, Object& dot, int tickets) const {
  const bool invites = tickets >= 1 && Root::Instance()->UserData->Tutorial >= litAt;
  SetButtonSprite(button, invites ? BlueButton : GrayButton);
  dot.SetShown(invites);
}

void DungeonShortcut::Follow() const {
  const Root& root = *Root::Instance();
  if (root.UserData->Tutorial < opensAt) return Toast(LockedText);
  const RemoteData& remote = *root.RemoteData;
  if (remote.DungeonLock && (remote.IsTestVersion() || remote.ApplyContentLockInLive)) return;
  ContentUI& windows = ContentUI::Instance();
  windows.DragonPopup->CloseBtn->Press();
  windows.object->Show();
  windows.ActivateDungeon({&windows,
                           [&windows, tab = tab] {
                             windows.object->Show();
                             windows.ActivateDragon(tab);
                           }},
                          false);
  DungeonListPopup& list = *windows.DungeonListPopup;
  if (std::size_t(dungeon) < list.DungeonList.size()) list.DungeonList[dungeon]->ActivateArrow();
  list.SetDungeonScrollTarget(dungeon);
}

}  // namespace kestrune
