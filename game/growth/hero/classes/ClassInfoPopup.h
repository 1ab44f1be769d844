#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Tells of a class and its skill.
class ClassInfoPopup : public Component {
  CONTENT(ClassInfoPopup);

 public:
  FIELD(Ref<class Label>, ClassName);
  FIELD(Ref<class Label>, ClassDescription);
  FIELD(Ref<class Label>, BonusTitle);
  FIELD(Ref<class Label>, BonusDescription);

  void Initialize(int id);
};

}  // namespace kestrune
