#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RankRewardData;

// What one band of ranks pays, on the block "Ranks/RewardRow".
class RankRewardItem : public Component {
  CONTENT(RankRewardItem);

 public:
  FIELD(Ref<Object>, RewardTransform);
  FIELD(Ref<Template>, PackRewardItemTemplate);

  void Initialize(const RankRewardData& data);
};

// The bands of the tower, the world boss or the spend event, on the template "Ranks/RewardBands".
class RankRewardBands : public Component {
  CONTENT(RankRewardBands);

 public:
  FIELD(std::vector<Ref<RankRewardItem>>, RankRewardItems);

  // Band i shows row i of the table; bands without a row are hidden.
  void InitRankRewardItem(TableType table);
};

}  // namespace kestrune
