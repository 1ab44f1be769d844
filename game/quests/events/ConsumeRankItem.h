#pragma once

#include "game/arena/ranking/RankRow.h"

namespace kestrune {

// One player of the spend event. The score is the tickets spent.
class ConsumeRankItem : public RankRow {
  CONTENT(ConsumeRankItem);

 public:
  // The ticket that counts.
  FIELD(Ref<class Image>, AssetImg);

  void Initialize(const ConsumeRankData& rankData);
};

}  // namespace kestrune
