#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

struct GuildsRankData {
  int ID = 0;
  std::string GuildName;
  int Flag = 0, Emblem = 0, Exp = 0, MemberCount = 0;
};

// One row of the ranking of all guilds.
class GuildsRankItem : public Component {
  CONTENT(GuildsRankItem);

 public:
  FIELD(Ref<class Label>, GuildLevel);
  FIELD(Ref<class Label>, GuildMember);
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Image>, Flag);
  FIELD(Ref<class Image>, Emblem);
  FIELD(Ref<class Image>, TopRankImage);
  FIELD(Ref<class Label>, Rank);

  void Initialize(const GuildsRankData& data, int place);
};

}  // namespace kestrune
