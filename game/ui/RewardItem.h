#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

class Sprite;

// One reward in the reward window.
class RewardItem : public Component {
  CONTENT(RewardItem);

 public:
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Label>, ItemCount);
  FIELD(Ref<class Label>, ItemName);
  FIELD(Ref<class Skeleton>, Fx);

  // A count of "0" is left out.
  void Init(std::string_view name, std::string_view itemIcon, std::string_view bg, std::string_view count,
            std::string_view aniName);
  // For a reward without a count.
  void InitWithSprite(Ref<Sprite> itemIcon, std::string_view bg, std::string_view aniName);
  void ActivateFx(std::string_view anim);
  void DeactivateFx();
};

}  // namespace kestrune
