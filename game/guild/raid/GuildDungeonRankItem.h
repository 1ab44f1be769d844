#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct GuildDungeonRankData;

// One row of a lobby's damage ranking.
class GuildDungeonRankItem : public Component {
  CONTENT(GuildDungeonRankItem);

 public:
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, Score);
  FIELD(Ref<class Label>, Rank);
  FIELD(Ref<class Image>, TopRankImage);

  void Initialize(const GuildDungeonRankData& data, bool isPlayer);
};

}  // namespace kestrune
