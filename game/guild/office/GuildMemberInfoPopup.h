#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

struct GuildMemberData;

// What the master may do to a member, and the player's own way out of the guild.
class GuildMemberInfoPopup : public SubPopup {
  CONTENT(GuildMemberInfoPopup);

 public:
  FIELD(Ref<class GuildMemberItem>, Member);
  FIELD(Ref<class Button>, DelegateBtn);
  // Expels.
  FIELD(Ref<class Button>, WithDrawBtn);
  FIELD(Ref<class Button>, LeaveBtn);

  void Initialize(const GuildMemberData& member);

 private:
  void BindButtons() override;
  void Delegate();
  void Expel();
  void Leave();

  int accountID = 0;
};

}  // namespace kestrune
