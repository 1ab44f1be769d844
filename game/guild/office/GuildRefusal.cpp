#include "game/guild/office/GuildRefusal.h"

#include "game/app/Texts.h"
#include "game/guild/Membership.h"

namespace kestrune {

int GuildRefusal::TextOf(int result) {
  constexpr int NotNowText = 102011, HandOverFirstText = 102039, CannotExpelText = 70547;
  switch (result) {
    case BadName:
    case NameTaken: return Texts::BadGuildName;
    case CannotJoinNow: return NotNowText;
    case NoRoom: return Membership::Guild().ExpelledFromGuild ? NotNowText : Texts::GuildFull;
    case MasterCannotLeave: return HandOverFirstText;
    case CannotExpel: return CannotExpelText;
    default: return Texts::TryAgain;
  }
}

}  // namespace kestrune
