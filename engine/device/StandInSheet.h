#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// What a stand-in shows over the whole game in the place of the device's own screen. It answers once, and goes.
class StandInSheet : public Component {
  CONTENT(StandInSheet);

 public:
  FIELD(Ref<class Label>, Subject);
  FIELD(Ref<class Label>, Detail);
  // With a time above 0 the sheet counts down in `Detail`, and then accepts by itself.
  FIELD(int, Duration);

  static Ref<StandInSheet> Open(std::string_view path, std::function<void(bool isAccepted)> onAnswer);
  void SetTexts(std::string_view subject, std::string_view detail);
  void Accept() { Answer(true); }
  void Decline() { Answer(false); }
  METHOD(Accept);
  METHOD(Decline);

 private:
  Routine CountDown();
  void Answer(bool isAccepted);

  std::function<void(bool)> onAnswer;
};

}  // namespace kestrune
