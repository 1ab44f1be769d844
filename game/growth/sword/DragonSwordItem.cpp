/*
 * Draws one sword of the list as locked, claimable or owned, and decides what a tap does.
 * Initialize works these states out from the saved data, and the visible claim mark then serves as
 * the switch: while it is shown a tap claims the sword, otherwise a tap opens the equip window.
 */
#include "game/growth/sword/DragonSwordItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/sword/DragonSwordEquipPopup.h"
#include "game/growth/sword/SwordList.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordItem);

void DragonSwordItem::OnCreate() {
  Button->OnClick.Add(this, &DragonSwordItem::OnClick);
}

void DragonSwordItem::Initialize(const DragonSwordDataContainer& sword) {
  data = &sword;
  const UserData& user = *Root::Instance()->UserData;
  const bool unlocked = IsSwordUnlocked(sword);
  // The saved list can be shorter than the sword's number; a sword past its end counts as
  // unclaimed.
  const bool claimed = std::size_t(sword.DragonSwordIdx) < user.HasSword.size() && user.HasSword[sword.DragonSwordIdx];
  Icon->Sprite = LockIcon->Sprite = SwordIcon(sword);
  SetLevelText(*UnlockLevel, sword.UnlockLevel);
  Locked->SetShown(!unlocked);
  Unlock->SetShown(unlocked);
  GetSwordObj->SetShown(unlocked && !claimed);
  Equipped->SetShown(user.DragonSword == sword.DragonSwordIdx);
}

void DragonSwordItem::OnClick() {
  if (GetSwordObj->IsShown()) return Claim();
  ContentUI::Instance().DragonPopup->ActivateDragonSwordEquipPopup(data->DragonSwordIdx);
}

void DragonSwordItem::Claim() {
  Root& root = *Root::Instance();
  const int idx = data->DragonSwordIdx;
  std::vector<bool>& claimed = root.UserData->HasSword;
  // Grows the list but never shrinks it. With 2 entries and sword 4, the size becomes max(2, 5) =
  // 5, and the new entries are false.
  claimed.resize(std::max(claimed.size(), std::size_t(idx) + 1));
  SaveManager::SetListIdx(claimed, idx, true, UserData::DataType::DragonSword);
  // From here on a tap opens the equip window instead of claiming again.
  GetSwordObj->Hide();
  ContentUI& windows = ContentUI::Instance();
  const Ref<DragonSwordEquipPopup> popup = windows.DragonPopup->DragonSwordEquipPopup;
  // Left for the window's next opening. The number is compared then, so the dot stays hidden if
  // another sword is opened.
  popup->OpenAction = Action(popup.Get(), [popup, idx] { popup->Dot->SetShown(popup->DragonSword() == idx); });
  windows.ActivateDragonSwordGetEffect(idx, {});
  root.HttpRequest->SendLog("GetDragonSword", idx, root.TimeManager->NowTime, GameLog::DragonSwordGet);
}

}  // namespace kestrune
