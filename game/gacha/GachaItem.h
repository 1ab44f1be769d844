#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Sprite;

// One cell of a summon's or a box's result. It is invisible until it is revealed.
class GachaItem : public Component {
  CONTENT(GachaItem);

 public:
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, ItemIcon);
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class Skeleton>, Fx);
  FIELD(Ref<Object>, Item);

  int NameKey = 0;
  // The reveal stops to present this card.
  bool IsNew = false;
  // The skill, coworker or relic that was drawn, and a coworker's character.
  int CardID = -1, CharacterKey = -1;

  virtual void Initialize(int grade, Ref<Sprite> sprite, int nameKey);
  virtual void ActivateFx();
  int Grade() const { return grade; }

 private:
  int grade = 0;
};

}  // namespace kestrune
