/*
 * Declares an entry of the popup's dragon list. Initialize must come before the first click, since
 * it sets the popup that the click is passed to; CheckState then keeps the entry up to date.
 */
#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A dragon in the list of those that could travel.
class TripDragonItem : public Component {
  CONTENT(TripDragonItem);

 public:
  FIELD(Ref<class Button>, Select);
  FIELD(Ref<class Image>, DragonIcon);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Tripping);
  FIELD(Ref<Object>, Ready);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<Object>, Timer);
  FIELD(Ref<class Label>, RestTimer);
  FIELD(Ref<class Label>, State);
  // The popup compares this with the chosen dragon to mark the entry.
  int Idx = 0;

  void Initialize(Ref<class TripRegionInfoPopup> owner, const struct TransformationDataContainer& dragon);
  void CheckState();

  void OnCreate() override;

 private:
  Ref<TripRegionInfoPopup> popup;
};

}  // namespace kestrune
