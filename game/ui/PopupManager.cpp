#include "game/ui/PopupManager.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Touches.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/modes/worldboss/overlay/WorldBossUI.h"
#include "game/quests/NavigatorHand.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(PopupManager);

namespace {

constexpr int BackToFightText = 102038;
// Ends the clearing when each popup that closes opens another one.
constexpr int MaxPopupsToClear = 100;

Ref<PopupManager> instance;

// A content window that is not stacked has the player's attention; then nothing is asked.
void AskToLeave(int text, Action leave) {
  const Root& root = *Root::Instance();
  if (root.HUD->ContentUI->object->IsShown()) return;
  const Ref<UIPopupWindow> dialog = root.HUD->UIPopupWindow;
  dialog->object->Show();
  dialog->ShowTwoButtonMsgPop(std::move(leave), [dialog] { dialog->object->Hide(); }, Localized(text));
}

bool IsSeen(Ref<IBackButtonPopup> popup) {
  const auto* component = dynamic_cast<const Component*>(popup.Get());
  return component && component->object->IsShownInTree();
}

// The gift lies above the content windows and waits for a tap: the key closes neither it nor what lies below.
bool IsUnderGift(Ref<IBackButtonPopup> popup) {
  const ContentUI& windows = *Root::Instance()->HUD->ContentUI;
  const auto* component = dynamic_cast<const Component*>(popup.Get());
  return windows.NotiRewardPopup && windows.NotiRewardPopup->object->IsShownInTree() &&
         (!component || component->object->IsInside(windows.object));
}

bool IsQuestion(Ref<IBackButtonPopup> popup) {
  return IsSeen(popup) && dynamic_cast<const UIPopupWindow*>(popup.Get());
}

}  // namespace

PopupManager* PopupManager::Instance() {
  return instance.Get();
}

void PopupManager::OnCreate() {
  if (instance)
    object->Destroy();
  else
    instance = this;
}

void PopupManager::PushPopup(Ref<IBackButtonPopup> popup) {
  if (!popup || Top() == popup) return;
  // A question lies above every window, also above one that opens under it.
  const int above = IsQuestion(Top());
  PopupStack.insert(PopupStack.end() - above, popup);
}

void PopupManager::RemovePopup(Ref<IBackButtonPopup> popup) {
  std::erase(refusing, popup);
  const auto lowest = std::ranges::find(PopupStack, popup);
  if (lowest != PopupStack.end()) PopupStack.erase(lowest);
}

void PopupManager::PopPopup() {
  const Ref<IBackButtonPopup> top = Top();
  if (!top) return;
  PopupStack.pop_back();
  top->OnBackButtonPressed();
}

void PopupManager::ClearPopupStack() {
  for (int i = 0; i < MaxPopupsToClear && Top(); ++i) {
    if (std::ranges::find(refusing, Top()) == refusing.end()) refusing.push_back(Top());
    Guarded(this, "closing a popup", [this] { PopPopup(); });
  }
  for (const Ref<IBackButtonPopup>& popup : std::exchange(refusing, {}))
    if (IsSeen(popup)) PopupStack.insert(PopupStack.begin(), popup);
}

// A popup that was destroyed with its scene must not swallow the key.
Ref<IBackButtonPopup> PopupManager::Top() {
  while (!PopupStack.empty() && !PopupStack.back()) PopupStack.pop_back();
  return PopupStack.empty() ? nullptr : PopupStack.back();
}

void PopupManager::OnFrame() {
  if (Touches::BackPressed() && !IsBackKeyBlocked()) OnBackKey();
}

bool PopupManager::IsBackKeyBlocked() const {
  const Root& root = *Root::Instance();
  return root.IsOnTutorial || root.IsLoadingStage || root.HUD->IsSaveMode || root.HUD->Loading->object->IsShown() ||
         root.HUD->ConnectionLost->object->IsShown() || IsPopupCreating;
}

void PopupManager::OnBackKey() {
  const Root& root = *Root::Instance();
  const Ref<HUD> hud = root.HUD;
  const std::string& scene = root.SceneLoadManager->ActiveScene;
  if (hud->NavigatorHand->object->IsShown()) {
    hud->NavigatorHand->DeactivateHand();
  } else if (scene == "Stage") {
    OnBackKeyInStage();
  } else if (scene == "Village") {
    if (!HandToTop()) AskToLeave(BackToFightText, [hud] { hud->VillageExitBtn->Get<Button>()->Press(); });
  } else if (scene == "Lumberyard") {
    HandToTop();
  } else if (scene == "WorldBoss") {
    const WorldBoss* fight = WorldBoss::Instance();
    if (!HandToTop() && fight && fight->UI) fight->UI->BattleUI->CloseBtn->Press();
  }
}

bool PopupManager::HandToTop() {
  // A window that was opened twice has left an entry behind.
  while (Top() && !IsSeen(Top())) PopupStack.pop_back();
  // A window may have opened below the gift while another, such as the mail, lies above both.
  const auto isReached = [](Ref<IBackButtonPopup> popup) { return IsSeen(popup) && !IsUnderGift(popup); };
  const auto top = std::find_if(PopupStack.rbegin(), PopupStack.rend(), isReached);
  if (top == PopupStack.rend()) return IsUnderGift(nullptr);
  const Ref<IBackButtonPopup> popup = *top;
  popup->OnBackButtonPressed();
  return true;
}

void PopupManager::OnBackKeyInStage() {
  const StageManager* stage = StageManager::Instance();
  if (!stage) return;
  const HUD& hud = *Root::Instance()->HUD;
  if (stage->IsDungeon || stage->IsGuildBoss || stage->IsGuildDungeon || stage->IsTower) {
    if (!hud.TowerFloorResult->object->IsShown() && !HandToTop()) hud.StageUI->DungeonBtn->Press();
  } else if (stage->IsPVP) {
    if (!HandToTop()) hud.StageUI->PVPExitBtn->Press();
  } else if (!HandToTop()) {
    AskToLeave(Texts::StopPlaying, [] {
      Root::Instance()->SaveManger->Save(true);
      Device::Quit();
    });
  }
}

}  // namespace kestrune
