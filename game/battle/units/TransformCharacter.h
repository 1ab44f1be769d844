#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// What a boss turns into when it dies.
class TransformCharacter : public Component {
  CONTENT(TransformCharacter);

 public:
  FIELD(Ref<class Template>, TransformPrefab);
  FIELD(int, TransformCID);
};

}  // namespace kestrune
