#pragma once

#include <vector>

#include "game/town/LevelPager.h"

namespace kestrune {

// A fish of the book with what it carries.
class FishInfoItem : public Component {
  CONTENT(FishInfoItem);

 public:
  FIELD(Ref<class Image>, Fish);
  FIELD(Ref<class Image>, Reward);
  FIELD(Ref<class Label>, Rewardcount);

  void Initialize(int fishIdx, int level);
};

// The fish book, for any level of the spot.
class FishInfoPopup : public LevelPager {
  CONTENT(FishInfoPopup);

 public:
  FIELD(Ref<class Label>, LevelText);
  FIELD(std::vector<Ref<FishInfoItem>>, Items);

  void Initialize();

 private:
  int LastLevel() const override;
  void Fill(int level) override;
};

}  // namespace kestrune
