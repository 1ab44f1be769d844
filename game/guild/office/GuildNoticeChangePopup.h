#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// The master writes the guild's notice.
class GuildNoticeChangePopup : public SubPopup {
  CONTENT(GuildNoticeChangePopup);

 public:
  FIELD(Ref<class Button>, ChagneBtn);
  FIELD(Ref<class InputField>, NoticeInput);

  void Initialize();

 private:
  void BindButtons() override;
  void Change();
};

}  // namespace kestrune
