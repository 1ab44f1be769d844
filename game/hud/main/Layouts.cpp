#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/GameUtilities.h"
#include "game/hud/HUD.h"

namespace kestrune {

namespace {

WidgetGroup& Reveal(Object& part, bool show) {
  WidgetGroup& group = *part.Get<WidgetGroup>();
  group.Opacity = show ? 1 : 0;
  group.Interactable = show;
  return group;
}

}  // namespace

void HUD::ActivateStageContent(bool show) {
  AllContent->Show();
  TransparentGameUI(false);
  StageContent->SetShown(show);
}

void HUD::TransparentGameUI(bool transparent) {
  Reveal(*TopUI, !transparent);
  Reveal(*BottomUI, !transparent).BlocksTouches = !transparent;
}

void HUD::ChangeGold(double gold) {
  latestGold = gold;
  RefreshLater([](HUD& hud) { hud.Gold->SetText(GameUtilities::Number::Convert(hud.latestGold)); });
  CheckEquipmentBoxNotice();
}

void HUD::ChangeDia(std::int64_t dia) {
  latestDia = dia;
  RefreshLater([](HUD& hud) { hud.Dia->SetText(std::to_string(hud.latestDia)); });
}

}  // namespace kestrune
