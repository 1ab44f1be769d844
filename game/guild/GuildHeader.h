#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class GuildData;

// The mark, name, level and experience of the player's guild, at the top of a window.
class GuildHeader : public Component {
  CONTENT(GuildHeader);

 public:
  FIELD(Ref<class Image>, GuildFlag);
  FIELD(Ref<class Image>, GuildEmblem);
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Label>, GuildLevel);
  FIELD(Ref<class Label>, GuildExp);
  FIELD(Ref<class Image>, GuildExpFill);

  void Show(const GuildData& guild);
};

}  // namespace kestrune
