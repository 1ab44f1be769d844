#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct TransformationDataContainer;

// A dragon in a list.
class DragonItem : public Component {
  CONTENT(DragonItem);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Label>, UnlockLevel);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, LockIcon);
  FIELD(Ref<Object>, Unlock);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<Object>, Dot);

  void Initialize(const TransformationDataContainer& dragon);
  int GetDragonIdx() const;
  bool IsLocked() const { return Locked->IsShown(); }
  void CheckEquipped();

  void OnCreate() override;

 protected:
  virtual void OnClick();

  const TransformationDataContainer* data = nullptr;

 private:
  void CheckUnlock();
};

}  // namespace kestrune
