#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One blessing card: a stat and a grade. A chained card is kept when the others are drawn anew.
class TempleBuffItem : public Component {
  CONTENT(TempleBuffItem);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, OpensAt);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Info);
  FIELD(Ref<class Label>, StatText);
  FIELD(Ref<class Label>, StatValue);
  FIELD(Ref<class Image>, Rank);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, ChainButton);
  FIELD(Ref<class Image>, ChainIcon);
  FIELD(Ref<class Skeleton>, Anim);

  void Initialize(int slot);
  void SetCard();
  // The temple's level is too low for this slot.
  bool IsLocked() const;
  bool Chained() const;
  bool MayChange() const { return !IsLocked() && !Chained(); }
  void ChangeProperty();
  // Its new face is not yet in sight.
  bool IsTurning() const { return !Info->IsShown(); }

  void OnCreate() override;

 private:
  void Chain(bool on);
  void CheckChained();
  void ShowFace(bool show);

  int idx = 0;
};

}  // namespace kestrune
