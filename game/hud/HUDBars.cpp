#include "engine/ui/WidgetGroup.h"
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

}  // namespace kestrune
