#include "game/ui/Messages.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

namespace {

HUD& MainScreen() {
  return *Root::Instance()->HUD;
}

UIPopupWindow& ShownDialogs() {
  MainScreen().UIPopupWindow->object->Show();
  return *MainScreen().UIPopupWindow;
}

}  // namespace

void Toast(std::string text) {
  MainScreen().ActivateMessage(std::move(text));
}

void Toast(int text) {
  Toast(Localized(text));
}

void WarningToast(std::string text) {
  MainScreen().ActivateMessage(std::move(text), 0, true);
}

void WarningToast(int text) {
  WarningToast(Localized(text));
}

void Inform(std::string text, Action ok) {
  ShownDialogs().ShowOneButtonMsgPop(std::move(ok), std::move(text));
}

void Confirm(std::string text, Action ok, std::function<bool()> stands) {
  ShownDialogs().ShowTwoButtonMsgPop(
      std::move(ok), [] { MainScreen().UIPopupWindow->object->Hide(); }, std::move(text), std::move(stands));
}

void ShowLoading(bool show) {
  MainScreen().ActivateLoading(show);
}

void ShowItemInfo(Item item) {
  ShowItemInfo(int(item));
}

void ShowItemInfo(int itemKey) {
  MainScreen().ShowItemInfo(itemKey);
}

void ShowRewards(const std::vector<ItemData>& rewards, Action afterClose) {
  RewardWindow& window = *MainScreen().RewardWindow;
  window.object->Show();
  if (afterClose) window.RunAfterClose(std::move(afterClose));
  window.InitializeItemList(rewards);
}

}  // namespace kestrune
