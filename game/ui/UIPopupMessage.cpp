#include "game/ui/UIPopupMessage.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/ui/UICombatPowerMsg.h"

namespace kestrune {

REGISTER(UIPopupMessage);

constexpr std::size_t MaxLines = 7;
constexpr int CombatPowerTitle = 6525;
constexpr float LastLineSeconds = 1, LineSeconds = 0.7f, SlideSeconds = 0.2f;

void UIPopupMessage::OnCreate() {
  originGroupPos = MsgGroup->AnchoredPosition();
}

void UIPopupMessage::ShowMsg(std::string_view title, std::string_view msg) {
  AddLine(title).Activate(msg);
}

void UIPopupMessage::ShowMsg(std::int64_t prevPower, std::int64_t currPower) {
  // Changes of the combat power that follow each other quickly are shown as one, in the newest line.
  if (powerLine) {
    prevPower = powerBefore;
    powerLine->Hide();
    std::erase(msgQueue, powerLine);
  }
  AddLine(Localized(CombatPowerTitle)).Activate(prevPower, currPower);
  powerLine = msgQueue.back();
  powerBefore = prevPower;
}

void UIPopupMessage::ClearQueuedMessages() {
  StopFading();
  while (!msgQueue.empty()) HideOldest();
}

UICombatPowerMsg& UIPopupMessage::AddLine(std::string_view title) {
  StopFading();
  msgQueue.push_back(TakeLine());
  for (std::size_t i = 0; i < msgQueue.size(); ++i) {
    msgQueue[i]->GetRect()->SetAnchoredPosition({0, MsgGap * float(msgQueue.size() - 1 - i)});
    // The oldest line may have been fading.
    msgQueue[i]->Get<WidgetGroup>()->Opacity = 1;
  }
  msgCorou = StartRoutine(FadeRoutine());
  UICombatPowerMsg& line = *msgQueue.back()->Get<UICombatPowerMsg>();
  line.UpdateTitle(title);
  return line;
}

Ref<Object> UIPopupMessage::TakeLine() {
  while (msgPool.size() < MaxLines) msgPool.emplace_back(MsgPrefab->Make(MsgGroup->object))->Hide();
  if (msgQueue.size() == MaxLines) HideOldest();
  const Ref<Object> line = *std::ranges::find_if(msgPool, [](const Ref<Object>& made) { return !made->IsShown(); });
  line->Show();
  return line;
}

void UIPopupMessage::HideOldest() {
  msgQueue.front()->Hide();
  // The line may show another message next.
  if (msgQueue.front() == powerLine) powerLine = nullptr;
  msgQueue.pop_front();
}

void UIPopupMessage::StopFading() {
  StopRoutine(msgCorou);
  sec.Kill();
  MsgGroup->SetAnchoredPosition(originGroupPos);
}

Routine UIPopupMessage::FadeRoutine() {
  while (!msgQueue.empty()) {
    sec = Tween::Sequence()
              .RealTime()
              .Wait(msgQueue.size() == 1 ? LastLineSeconds : LineSeconds)
              .Append(Tween::Fade(msgQueue.front()->Get<WidgetGroup>(), 0, SlideSeconds))
              .Join(Tween::MoveAnchoredY(MsgGroup, MsgGroup->AnchoredPosition().y + MsgGap, SlideSeconds));
    co_await sec;
    HideOldest();
  }
  MsgGroup->SetAnchoredPosition(originGroupPos);
}

}  // namespace kestrune
