#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// Looks for guilds by name.
class GuildSearchPopup : public SubPopup {
  CONTENT(GuildSearchPopup);

 public:
  FIELD(Ref<class InputField>, GuildName);
  FIELD(Ref<class Button>, SearchBtn);

  void Initialize();

 private:
  void BindButtons() override;
  void Search();
};

}  // namespace kestrune
