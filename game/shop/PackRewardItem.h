#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One of the things in a package.
class PackRewardItem : public Component {
  CONTENT(PackRewardItem);

 public:
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, BGIcon);
  FIELD(Ref<class Label>, ItemCount);

  void Init(std::string_view itemIcon, std::string_view bgIcon, std::string_view count);
  void Init(Ref<class Sprite> sprite, std::string_view bgIcon, std::string_view count);
  // Shows a reward of any kind. A tap on an asset or a costume opens its information; a tap on others runs `onTap`.
  void InitWithReward(int key, int count, std::function<void()> onTap);
  // Shows an asset, which can then be tapped for its information.
  void InitWithAsset(int itemKey, int count);
};

}  // namespace kestrune
