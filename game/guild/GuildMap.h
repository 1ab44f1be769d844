#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class GuildData;

// The guild's place in the village, where its members walk about.
class GuildMap : public Component {
  CONTENT(GuildMap);

 public:
  FIELD(Ref<class Button>, GuildOfficeBtn);

  void Initialize();
  void InitGuildMembers(const GuildData* guild);
  void ActivateGuildSpeech();
};

}  // namespace kestrune
