#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// What the selected research gives now and at its next level.
class SelectedLabInfo : public Component {
  CONTENT(SelectedLabInfo);

 public:
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<Object>, Unselected);
  FIELD(Ref<class Image>, SelectedLabIcon);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, UpgradeTime);
  FIELD(Ref<Object>, Upgrading);
  FIELD(Ref<class Label>, BeforeLabel);
  FIELD(Ref<class Label>, BeforeStat);
  FIELD(Ref<class Label>, AfterStat);
  FIELD(Ref<class Label>, MaxStat);

  void Initialize(const struct Research& research);
};

}  // namespace kestrune
