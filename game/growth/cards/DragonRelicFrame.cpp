#include "game/growth/cards/DragonRelicFrame.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/cards/DragonRelicInfo.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonRelicFrame);

void DragonRelicFrame::Initialize(Ref<DragonPopup> popup) {
  Popup = popup;
  Open();
}

void DragonRelicFrame::CheckTabNotice() {
  ContentUI::Instance().DragonPopup->CheckRelicNotice();
}

float DragonRelicFrame::BonusPercent() const {
  return Root::Instance()->GetRelicHeroStatPercent();
}

void DragonRelicFrame::OnStatsChanged() {
  Popup->DragonRelicInfo->UpdateCombatPower();
}

void DragonRelicFrame::GoToSummon() {
  ContentUI& ui = ContentUI::Instance();
  ui.DeactivateDragon();
  Root::Instance()->HUD->SummonButton->Press();
  PressTab(ui.SummonPopup->CategoryBtn, SummonCategory::Relic);
}

}  // namespace kestrune
