#pragma once

#include <string_view>

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace kestrune {

// The layer of a screen on which pooled icons fly. Showing the layer removes icons whose flight was cut short.
class IconLayer : public Component {
  CONTENT(IconLayer);

 public:
  // Has an Image on its own object.
  FIELD(Ref<class Template>, IconPrefab);

  Ref<Object> Take(std::string_view sprite, Vec3 position, float scale);
  static void Return(Ref<Object> icon);

  void OnShow() override;
};

}  // namespace kestrune
