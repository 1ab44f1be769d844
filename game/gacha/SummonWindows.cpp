#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateUpgradeAll(const std::vector<UpgradeData>& upgradeDatas) {
  Open(UpgradeAllPopup, [&](auto& window) { window.Initialize(upgradeDatas); });
}

void ContentUI::ActivateClassUpGetEffect(Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithClassUp();
  });
}

void ContentUI::ActivateDragonSwordGetEffect(int swordIdx, Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithDragonSword(swordIdx);
  });
}

void ContentUI::ActivateDragonGetEffect(int dragonIdx, Action closeAction) {
  Open(GetEffectPopup, [&](auto& window) {
    window.CloseAction = std::move(closeAction);
    window.InitializeWithDragon(dragonIdx);
  });
}

void ContentUI::ActivateSummonPopup() {
  Open(SummonPopup);
}
void ContentUI::DeactivateSummonPopup() {
  Close(SummonPopup, Container::Hide);
}

void ContentUI::ActivateGacha(int gacha) {
  PlayOpeningSound();
  Open(GachaPopup, [&](auto& window) { window.Initialize(this, gacha); });
}
void ContentUI::DeactivateGacha() {
  Close(GachaPopup, Container::Keep);
}

void ContentUI::ActivateGachaNotice(Action okAction) {
  Open(GachaNoticePopup, [&](auto& window) { window.Initialize(this, std::move(okAction)); });
}

}  // namespace kestrune
