#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The guild office's page about the player's own guild.
class MyGuildInfo : public Component {
  CONTENT(MyGuildInfo);

 public:
  void SetMemberCount(int count);
};

}  // namespace kestrune
