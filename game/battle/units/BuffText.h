#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// A banner over a unit that tells of a buff.
class BuffText : public Component {
  CONTENT(BuffText);

 public:
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class ContentFit>, SizeFitter);
  FIELD(Ref<class Rect>, BgRect);
  // Played at the end.
  OPTIONAL_FIELD(Ref<class Skeleton>, BuffAnim);

  void SetText(std::string_view value);
  void FadeInTextAlpha(float time);
  void FadeOutTextAlpha(float time);

  // Keeps the banner on the screen while its unit is at the edge.
  void OnLateFrame() override;
  void OnHide() override;

 private:
  Routine Unroll();
};

}  // namespace kestrune
