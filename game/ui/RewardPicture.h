#pragma once

#include "engine/scene/Ref.h"

namespace kestrune {

// How a reward key is shown before it has been granted. An unknown key has no icon and no name.
struct RewardPicture {
  static RewardPicture Of(int key);

  Ref<class Sprite> Icon;
  int NameKey = 0;
  // Of cards only.
  int Grade = 0;
};

}  // namespace kestrune
