#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// The master buys another emblem and flag. The rubies are spent once the server has accepted them.
class GuildMarkChangePopup : public SubPopup {
  CONTENT(GuildMarkChangePopup);

 public:
  FIELD(Ref<class GuildMarkPicker>, GuildMark);
  FIELD(Ref<class Button>, ChangeBtn);

  void Initialize();

 private:
  void BindButtons() override;
  void Change();
};

}  // namespace kestrune
