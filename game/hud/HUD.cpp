#include "game/hud/HUD.h"

#include <algorithm>

#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/social/PlatformSelectWindow.h"
#include "game/social/PolicyPopup.h"
#include "game/state/UserData.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(HUD);

void HUD::RefreshLater(Refresh refresh) {
  if (std::ranges::find(outdated, refresh) == outdated.end()) outdated.push_back(refresh);
}

void HUD::OnLateFrame() {
  for (std::size_t i = 0; i < outdated.size(); ++i) Guarded(this, "refresh", [&] { outdated[i](*this); });
  outdated.clear();
}

void HUD::OnStart() {
  Root& root = *Root::Instance();
  root.OnChangeGold.Add(this, &HUD::ChangeGold);
  root.OnChangeDia.Add(this, &HUD::ChangeDia);
}

void HUD::Initialize() {
  const UserData& user = *Root::Instance()->UserData;
  BindUIEventListener();
  ChangeGold(user.Gold);
  ChangeDia(user.Dia);
  PENDING();
}

void HUD::ActivatePolicyPopup() {
  PolicyPopup->object->Show();
  PolicyPopup->Initialize();
}
void HUD::DeactivatePlatformSelect() {
  PopupManager::Instance()->RemovePopup(PlatformSelectWindow.Get());
  PlatformSelectWindow->object->Hide();
}
void HUD::SetGameUIPlayMod() {
  PENDING();
  VillageExitBtn->Hide();
}

}  // namespace kestrune
