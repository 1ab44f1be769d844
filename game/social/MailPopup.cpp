#include "game/social/MailPopup.h"

namespace kestrune {

REGISTER(MailPopup);

}  // namespace kestrune
