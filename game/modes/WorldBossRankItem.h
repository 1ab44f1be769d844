#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One row of a ranking that is shown during a fight.
class WorldBossRankItem : public Component {
  CONTENT(WorldBossRankItem);

 public:
  FIELD(Ref<class Label>, Rank);
  FIELD(Ref<class Label>, NickName);
  FIELD(Ref<class Label>, Score);

  void Initialize(const class PlayerRankData& rankData);
  void UpdateScore(double score);
  // 0 stands for no rank.
  void UpdateRank(int rank);
};

}  // namespace kestrune
