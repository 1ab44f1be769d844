#include "harness/monkey/WayHome.h"

#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchLock.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/UIFader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/rules/TimeManager.h"
#include "game/social/PolicyPopup.h"
#include "game/state/PlayedRoot.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "harness/monkey/Gestures.h"
#include "harness/monkey/Journal.h"
#include "harness/monkey/Phone.h"
#include "harness/monkey/Touchable.h"

namespace kestrune {

namespace {

constexpr float SecondsPerTry = 0.4f;

// The buttons that lead on where the back key is not meant to, the most pressing first.
struct Answer {
  // A scene or the topmost window; empty for anywhere.
  std::string_view where;
  std::string_view button;
};
constexpr Answer Answers[] = {
    {"", "CancelPayment"},
    {"", "CancelSignIn"},
    // A tap beside an open list of options.
    {"", "DropDownScreen"},
    {"", "NotiRewardPopup/GetButton"},
    {"", "NewMapEffectPopup/NextStageBtn"},
    // The result of a floor of the tower.
    {"Stage", "ExitBtn"},
    {"Splash", "OKBtn"},
    {"Customize", "OKBtn"},
    {"Customize", "ConfirmBtn"},
    {"Customize", "Skip"},
    {"Lumberyard", "OKBtn"},
    {"Lumberyard", "ExitGame"},
    {"Lumberyard", "CloseBtn"},
    // The results of jewel and rune boxes.
    {"StorePopup", "DisableBuyCompleteBtn"},
    {"StorePopup", "ExitBtn"},
    // The result of a slot's upgrade.
    {"SlotInfoPopup", "DisableCompleteBtn"},
    {"SlotInfoPopup", "UpgradeCloseBtn"},
};

std::string SceneName() {
  const Root* root = Root::Instance();
  return root && !root->SceneLoadManager->ActiveScene.empty() ? root->SceneLoadManager->ActiveScene : "Splash";
}

bool IsGuided(const Root& root) {
  return root.TutorialUI->IsHandActive() || root.TutorialUI->TutorialNPC->object->IsShown();
}

const Component* TopOfStack() {
  const auto& stack = PopupManager::Instance()->Stack();
  return stack.empty() ? nullptr : dynamic_cast<const Component*>(stack.back().Get());
}

std::string TopWindow() {
  const Component* top = TopOfStack();
  return top ? std::string(top->GetClass().name) : "";
}

// Empty when nothing keeps the player from the normal stage.
std::string FindObstacle() {
  const Root* root = Root::Instance();
  if (!root) return "the game does not start";
  HUD& hud = *root->HUD;
  if (hud.Loading->object->IsShown()) return "the loading veil covers the screen";
  if (root->IsLoadingStage) return "the change of place does not end";
  if (root->UIFader->FadeCanvas->IsShown() || root->UIFader->StageFadeCanvas->IsShown())
    return "the veil covers the screen";
  if (root->IsOnTutorial || IsGuided(*root)) return "the guide does not end";
  if (TouchLock::IsOn()) return "input is locked";
  if (const std::string top = TopWindow(); !top.empty()) return "the back key does not close " + top;
  if (!hud.IsAllPopupClosed()) return "a window is open that the back key does not reach";
  const StageManager* stage = StageManager::Instance();
  if (SceneName() != "Stage" || !stage || !stage->IsNormalStage()) return "the back key does not lead to the stage";
  if (Time::Scale() != 1) return fmt::format("time runs at a scale of {}", Time::Scale());
  if (!IsLoaded(*root)) return "the game goes on without saving";
  if (!root->TimeManager->timeInit || root->TimeManager->checkingServerTime) return "the clock has stopped";
  if (root->TimeManager->refreshingToken) return "the token is never renewed";
  for (const Object* window : hud.ContentUI->object->Children())
    if (window->IsShown()) return window->Name + " is left open out of sight";
  if (root->UserData->Tutorial != Tutorial::Start && !Touchable::Find(hud.SideMenuButton->object->Name))
    return "the main screen is hidden or covered";
  return {};
}

bool TapButton(Phone& phone, Journal& journal, std::string_view name) {
  const std::optional<Touchable> button = Touchable::Find(name);
  if (!button) return false;
  journal.Note("  tap " + button->widget->Path());
  Gestures::Tap(phone, *button->FindFreePoint());
  return true;
}

void PressBack(Phone& phone, Journal& journal) {
  const auto asks = [] { return Root::Instance()->HUD->UIPopupWindow->TwoButtonPop->object->IsShownInTree(); };
  const bool hasAsked = asks();
  journal.Note("  back " + TopWindow());
  Gestures::PressKey(phone, Key::Back);
  if (!phone.IsRunning() || hasAsked || !asks()) return;
  // The key itself has brought a question. On the normal stage it asks whether to quit.
  const StageManager* stage = StageManager::Instance();
  const bool quits =
      SceneName() == "Stage" && stage && stage->IsNormalStage() && !Root::Instance()->HUD->ContentUI->object->IsShown();
  phone.Wait(SecondsPerTry);
  if (phone.IsRunning()) TapButton(phone, journal, quits ? "CancelBtn" : "OKBtn");
}

void TryToLeave(Phone& phone, Journal& journal) {
  const Root* root = Root::Instance();
  if (!root) return;
  const std::string scene = SceneName();
  for (const Answer& answer : Answers)
    if (answer.where.empty() || answer.where == scene || answer.where == TopWindow())
      if (TapButton(phone, journal, answer.button)) return;
  // Over the result of a floor the key does nothing.
  if (root->HUD->TowerFloorResult->object->IsShown() && TapButton(phone, journal, "CloseBtn")) return;
  if (const PolicyPopup& terms = *root->HUD->PolicyPopup; terms.object->IsShown()) {
    TapButton(phone, journal,
              !terms.ToggleOne->IsOn()   ? "ToggleOne"
              : !terms.ToggleTwo->IsOn() ? "ToggleTwo"
                                         : "OkBtn");
  } else if (scene == "Customize" && TapButton(phone, journal, "NickName")) {
    Gestures::PressKey(phone, Key::SelectAll);
    Gestures::Type(phone, fmt::format("Ape{}", phone.Now() % 10000));
    if (phone.IsRunning()) TapButton(phone, journal, "SaveBtn");
  } else if (root->HUD->IsSaveMode) {
    const std::optional<Touchable> slider = Touchable::Find("Slider");
    if (slider)
      Gestures::Drag(phone, slider->screen - Vec2{slider->halfSize.x * 0.9f, 0}, {Screen::Size().x, slider->screen.y});
  } else if (IsGuided(*root) || root->IsOnTutorial) {
    // The guide holds the back key.
    const Ref<Button> target = root->TutorialUI->TargetButton();
    if (TapButton(phone, journal, "OKBtn") || (!IsGuided(*root) && TapButton(phone, journal, "CloseBtn"))) return;
    journal.Note("  follow the guide to " + (target ? target->object->Path() : "nothing"));
    Vec2 point = Screen::Size() * 0.5f;
    // So quick a tap counts on the target only, which lies below the hand.
    if (target) point = root->UICam->WorldToScreen(target->object->GetRect()->WorldArea().Center());
    for (const Touchable& touchable : Touchable::All())
      if (target && touchable.widget == target->object) point = touchable.screen;
    Gestures::Tap(phone, point);
  } else if (scene != "Splash" && scene != "Customize") {
    PressBack(phone, journal);
  }
}

}  // namespace

std::string FindDeadEnd(Phone& phone, Journal& journal, float patience) {
  for (const auto end = phone.Now() + std::int64_t(patience); phone.IsRunning();) {
    const std::string obstacle = FindObstacle();
    if (obstacle.empty()) break;
    if (phone.Now() > end) return fmt::format("{} (in the scene {})", obstacle, SceneName());
    TryToLeave(phone, journal);
    phone.Wait(SecondsPerTry);
  }
  return {};
}

std::string FindStalledBattle(Phone& phone, float patience) {
  if (!phone.IsRunning()) return {};
  const Root& root = *Root::Instance();
  const Ref<StageManager> stage = StageManager::Instance();
  // The first fight waits for the player's thumb.
  if (!stage || root.UserData->Tutorial == Tutorial::Start) return {};
  const std::int64_t kills = root.UserData->KillCount;
  for (const auto end = phone.Now() + std::int64_t(patience); phone.Now() < end;) {
    phone.Wait(1);
    if (!phone.IsRunning() || !stage || root.UserData->KillCount != kills || !FindObstacle().empty()) return {};
  }
  return fmt::format("the battle stands still in section {} of stage {}", stage->CurrentSectionIndex,
                     root.UserData->CurrentStage);
}

}  // namespace kestrune
