#include "game/ui/ContentUI.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/town/TownPopup.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/AccerateTimeType.h"
#include "game/ui/ContentUIOpening.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(ContentUI);

ContentUI& ContentUI::Instance() {
  return *Root::Instance()->HUD->ContentUI;
}

void ContentUI::OnLoadFailed() {
  WarningToast(Texts::SomethingWentWrong);
  HideIfEmpty();
}

bool ContentUI::ShowsAWindow() const {
  return std::ranges::any_of(object->Children(), &Object::IsShown);
}

// An empty container that stays shown would count as an open window for ever.
void ContentUI::HideIfEmpty() {
  if (awaited == 0 && !ShowsAWindow()) object->Hide();
}

void ContentUI::SetCreating(bool creating) {
  Root::Instance()->HUD->ActivateLoading(creating, 0);
  PopupManager::Instance()->IsPopupCreating = creating;
}

void ContentUI::CloseAllContent() {
  const bool wasInTown = IsOpen(TownPopup), showedAWindow = ShowsAWindow();
  // A window may discard another one as it hides.
  for (const Ref<Component>& window : std::vector(AllPopups))
    if (window) window->object->Hide();
  if (wasInTown) DeactivateTown();
  PopupManager::Instance()->ClearPopupStack();
  // The shop's way out may lead back into the town, which is not stacked.
  if (IsOpen(TownPopup)) DeactivateTown();
  // Cards and banners are not stacked, so nobody has closed the container for them.
  if (showedAWindow) HideIfEmpty();
}

void ContentUI::CloseWindow(ContentWindow& window) {
  Discard(Ref<ContentWindow>(&window), Container::Hide);
}

void ContentUI::PlayOpeningSound() {
  SFXManager::Instance()->PlaySFX("Popup", 1.5f, true);
}

void ContentUI::ActivateAcceleratePopup(std::function<void(int)> callback, AccerateTimeType timeType) {
  Open(AcceleratePopup, [&](auto& window) { window.Initialize(std::move(callback), timeType); });
}
void ContentUI::DeactivateAcceleratePopup() {
  Close(AcceleratePopup, Container::Keep);
}

}  // namespace kestrune
