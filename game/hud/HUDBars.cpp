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
  RefreshLater(&HUD::RefreshGold);
  CheckEquipmentBoxNotice();
}

void HUD::ChangeDia(std::int64_t dia) {
  latestDia = dia;
  RefreshLater(&HUD::RefreshDia);
}

void HUD::RefreshGold() {
  Gold->SetText(GameUtilities::Number::Convert(latestGold));
}

void HUD::RefreshDia() {
  Dia->SetText(std::to_string(latestDia));
}

}  // namespace kestrune
