#include "game/battle/stage/MainBars.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

namespace {

constexpr float TopAway = 200, BottomAway = -500, TopShown = -125, BottomShown = 145;
constexpr float SlideSeconds = 0.5f;

Tween Slide(const Ref<Object>& bar, float height) {
  return Tween::MoveAnchoredY(bar->GetRect(), height, SlideSeconds).RealTime();
}

void SetHeight(const Ref<Object>& bar, float height) {
  Rect& rect = Rect::Of(*bar);
  rect.SetAnchoredPosition({rect.AnchoredPosition().x, height});
}

void ShowTopGroup(bool show) {
  WidgetGroup& group = *Root::Instance()->HUD->TopUIGroup->Get<WidgetGroup>();
  group.Opacity = show ? 1 : 0;
  group.Interactable = show;
}

}  // namespace

void HideMainBars() {
  const HUD& hud = *Root::Instance()->HUD;
  SetHeight(hud.TopUI, TopAway);
  SetHeight(hud.BottomUI, BottomAway);
  ShowTopGroup(false);
}

void SlideMainBarsIn() {
  HUD* hud = Root::Instance()->HUD.Get();
  Slide(hud->TopUI, TopShown);
  Slide(hud->BottomUI, BottomShown).OnDone(hud, [hud] {
    Root::Instance()->IsOnTutorial = false;
    hud->IsAutoSkill = true;
  });
  ShowTopGroup(true);
}

void SlideBlackBandsOut() {
  HUD* hud = Root::Instance()->HUD.Get();
  Slide(hud->TopBlackUI, TopAway);
  Slide(hud->BottomBlackUI, BottomAway).OnDone(hud, [hud] { hud->BlackUIBG->Hide(); });
}

}  // namespace kestrune
