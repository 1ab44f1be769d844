#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

namespace {

// When there is nothing to present, the window closes at once, which runs `closeAction`.
void Present(GetEffectPopup& window, Action closeAction, const std::function<bool(GetEffectPopup&)>& fill) {
  window.object->Show();
  window.CloseAction = std::move(closeAction);
  fill(window) ? PopupManager::Instance()->PushPopup(&window) : window.Close();
}

}  // namespace

void ContentUI::ActivateUpgradeAll(const std::vector<UpgradeData>& upgradeDatas) {
  Open(UpgradeAllPopup, [&](auto& window) { window.Initialize(upgradeDatas); });
}

void ContentUI::ActivateClassUpGetEffect(Action closeAction) {
  Present(*GetEffectPopup, std::move(closeAction), [](auto& window) { return window.InitializeWithClassUp(); });
}

void ContentUI::ActivateDragonSwordGetEffect(int swordIdx, Action closeAction) {
  Present(*GetEffectPopup, std::move(closeAction),
          [=](auto& window) { return window.InitializeWithDragonSword(swordIdx); });
}

void ContentUI::ActivateDragonGetEffect(int dragonIdx, Action closeAction) {
  Present(*GetEffectPopup, std::move(closeAction),
          [=](auto& window) { return window.InitializeWithDragon(dragonIdx); });
}

void ContentUI::ActivateSummonPopup() {
  Open(SummonPopup);
}
void ContentUI::DeactivateSummonPopup() {
  Close(SummonPopup, Container::Hide);
}

void ContentUI::ActivateGacha(int gacha) {
  PlayOpeningSound();
  // Every batch opens the window anew, but it must be on the popup stack only once.
  PopupManager::Instance()->RemovePopup(GachaPopup);
  Open(GachaPopup, [&](auto& window) { window.Initialize(this, gacha); });
}
void ContentUI::DeactivateGacha() {
  Close(GachaPopup, Container::Keep);
}

void ContentUI::ActivateGachaNotice(Action okAction) {
  Open(GachaNoticePopup, [&](auto& window) { window.Initialize(this, std::move(okAction)); });
}

}  // namespace kestrune
