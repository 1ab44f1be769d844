#pragma once

#include "game/growth/hero/HeroClassAnim.h"

namespace kestrune {

// A class that the hero can choose.
class ClassUpItem : public HeroClassAnim {
  CONTENT(ClassUpItem);

 public:
  FIELD(Ref<class Label>, ClassName);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<Object>, SelectedFx);

  void Initialize(int classId);
  int Id() const { return id; }

 private:
  int id = 0;
};

}  // namespace kestrune
