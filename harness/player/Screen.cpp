/*
 * Answers what the automatic player can see and press at this moment. Nothing is stored here; the
 * answers come from the live widgets and the game's state, so they hold only until the next frame
 * and have to be asked for again after a wait. TouchPoint is the core: it takes a widget's area
 * through the right camera to the screen and tests what a finger would hit there. Overlay and
 * FindButton choose buttons with its help, while the functions at the end tell what kind of place
 * or fight the player is in.
 */
#include "harness/player/Screen.h"

#include <algorithm>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchTarget.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/UIFader.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/StageManager.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/StageUI.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/shop/ADPopup.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/Village.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/OneButtonPopup.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "harness/ScreenButtons.h"

namespace kestrune::autoplay {

namespace {

// Widgets inside the village are placed by the world's camera and the rest by that of the
// interface. With the wrong one, a touch would land elsewhere on the screen.
Ref<Camera> CameraOf(const Object& object) {
  return object.GetInParents<Village>() ? Camera::OfWorld() : Camera::OfInterface();
}

// Gives an empty button for a hidden window, so Overlay can list its candidates without testing
// each window first.
template <class Window>
Ref<Button> CloseButtonOf(const Ref<Window>& window) {
  return Sees(window) ? window->CloseBtn : nullptr;
}

}  // namespace

bool HasDot(Ref<Button> button) {
  return Sees(button) && ScreenButtons::HasDot(*button);
}

Vec2 ScreenPosition(const Object& object) {
  return CameraOf(object)->WorldToScreen(object.GetRect()->WorldArea().Center());
}

Vec2 ScreenMiddle() {
  return Camera::OfInterface()->WorldToScreen(Camera::OfInterface()->View().Center());
}

// Empty when the widget is hidden, disabled, out of view or fully covered. Otherwise it is the
// first of five points that really hits it: for a button of 200 by 100 the middle, then 40 away
// from it vertically each way, then 80 to either side.
std::optional<Vec2> TouchPoint(const Object& widget) {
  if (const Ref<Button> button = widget.Get<Button>(); !widget.IsShownInTree() || (button && !button->Interactable))
    return {};
  const Ref<Camera> camera = CameraOf(widget);
  const Rectangle area = widget.GetRect()->WorldArea();
  // The middle of a large button may lie under something else.
  for (const Vec2 shift : {Vec2{0, 0}, {0, -0.4f}, {0, 0.4f}, {-0.4f, 0}, {0.4f, 0}}) {
    const Vec2 point = area.Center() + Vec2{area.Size().x * shift.x, area.Size().y * shift.y};
    if (!camera->View().Contains(point)) continue;
    const TouchTarget target = TouchTarget::Find(camera->WorldToScreen(point));
    if (!target.Object || !target.interactable) continue;
    const Ref<Button> button = target.Object->GetInParents<Button>();
    // A hit on a part of the button, such as its label, counts as well, because the nearest button
    // above the hit object is compared.
    if (target.Object.Get() == &widget || (button && button->object == &widget)) return camera->WorldToScreen(point);
  }
  return {};
}

// Prefers the first button in the list that can be touched. If none can, it still returns the
// first one seen, so that callers such as Reach know that something lies over the screen and do
// not scroll or close windows beneath it.
Ref<Button> Overlay() {
  const HUD& hud = Hud();
  const ContentUI& windows = Windows();
  const Ref<OneButtonPopup> message = hud.UIPopupWindow->OneButtonPop;
  const Ref<GachaNewItem> card = windows.GachaPopup ? windows.GachaPopup->GachaNewItem : nullptr;
  const Ref<Button> buttons[] = {Sees(message) ? message->OKBtn : nullptr,
                                 CloseButtonOf(hud.RewardWindow),
                                 CloseButtonOf(hud.AssetDetailInfoPopup),
                                 CloseButtonOf(hud.DefeatWindow),
                                 CloseButtonOf(windows.GetEffectPopup),
                                 CloseButtonOf(windows.UpgradeAllPopup),
                                 CloseButtonOf(windows.EquipmentBoxRewardWindow),
                                 card ? card->Button : nullptr,
                                 windows.PVPUI ? windows.PVPUI->LeagueAnimCloseBtn : nullptr,
                                 windows.NotiRewardPopup ? windows.NotiRewardPopup->GetButton : nullptr};
  Ref<Button> shown;
  for (const Ref<Button>& button : buttons) {
    if (!Sees(button)) continue;
    if (TouchPoint(*button->object)) return button;
    if (!shown) shown = button;
  }
  return shown;
}

// Kept apart from Overlay, so tapping away messages does not agree to a question. Only one is
// answered at a time, in this order.
Ref<Button> Consent() {
  const ContentUI& windows = Windows();
  if (const Ref<TwoButtonPopup> question = Hud().UIPopupWindow->TwoButtonPop; Sees(question)) return question->OKBtn;
  if (Sees(windows.ADPopup)) return windows.ADPopup->AdBtn;
  if (Sees(windows.AcceleratePopup)) return windows.AcceleratePopup->UseBtn;
  if (Sees(windows.GachaNoticePopup)) return windows.GachaNoticePopup->OKBtn;
  return {};
}

Ref<Button> FindButton(std::initializer_list<std::string_view> names) {
  Ref<Button> found;
  Hud().object->ForEachInChildren<Button>([&](Button& button) {
    // A later match replaces an earlier one, so the last in tree order wins, and the order of the
    // names makes no difference.
    if (std::ranges::count(names, button.object->Name) > 0 && TouchPoint(*button.object)) found = &button;
  });
  return found;
}

bool IsGuided() {
  const UIGuideTutorial& guide = *Root::Instance()->TutorialUI;
  return guide.IsHandActive() || guide.TutorialNPC->object->IsShown();
}

bool IsTravelling() {
  const Root& root = *Root::Instance();
  // While this popup is shown the answer is no, even if one of the flags below is still set.
  if (Sees(Windows().DishSelectPopup)) return false;
  return root.IsLoadingStage || root.MoveStageFromVillage || root.SceneLoadManager->IsLoading() ||
         root.UIFader->FadeCanvas->IsShown();
}

bool IsBossFight() {
  const StageManager* stage = StageManager::Instance();
  if (!stage || !stage->IsNormalStage()) return false;
  // A victory counts only once the next section has been entered.
  constexpr int SectionsToABoss = 5;
  // The section is counted from the one completed last: with CurrentSection at 4, 5 % 5 is 0 and
  // the fight is against a boss, while 3 gives 4 and is not. A fight already decided counts too,
  // whatever its section.
  return stage->Result != StageManager::Outcome::Open || (User().CurrentSection + 1) % SectionsToABoss == 0;
}

bool StandsBeforeBoss() {
  return Sees(Hud().StageUI->ChallengeStageBtn);
}

// The world boss is asked for first, as it counts even without a StageManager. With neither of the
// two the answer is no.
bool IsInSpecialFight() {
  const StageManager* stage = StageManager::Instance();
  return WorldBoss::Instance() || (stage && !stage->IsNormalStage());
}

bool IsInLumberyard() {
  return Root::Instance()->SceneLoadManager->ActiveScene == "Lumberyard";
}

}  // namespace kestrune::autoplay
