#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The tab of one of the seven days.
class WeeklyQuestDayBtn : public Component {
  CONTENT(WeeklyQuestDayBtn);

 public:
  FIELD(Ref<Object>, Select);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Button>, Button);
};

}  // namespace kestrune
