#pragma once

#include <cstdint>
#include <deque>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace kestrune {

class UICombatPowerMsg;

// Lines that tell of changed stats. The newest stands lowest; the oldest fades while all slide upwards.
class UIPopupMessage : public Component {
  CONTENT(UIPopupMessage);

 public:
  FIELD(Ref<class Template>, MsgPrefab);
  FIELD(Ref<class Rect>, MsgGroup);
  FIELD(float, MsgGap, 85);

  void ShowMsg(std::string_view title, std::string_view msg);
  void ShowMsg(std::int64_t prevPower, std::int64_t currPower);
  void ClearQueuedMessages();

  void OnCreate() override;

 private:
  UICombatPowerMsg& AddLine(std::string_view title);
  Ref<Object> TakeLine();
  void HideOldest();
  void StopFading();
  Routine FadeRoutine();

  std::vector<Ref<Object>> msgPool;
  // The oldest first.
  std::deque<Ref<Object>> msgQueue;
  // The line that tells the combat power, and what that was before.
  Ref<Object> powerLine;
  std::int64_t powerBefore = 0;
  Vec2 originGroupPos;
  RoutineHandle msgCorou;
  Tween sec;
};

}  // namespace kestrune
