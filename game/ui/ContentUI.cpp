#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ContentUI);

}  // namespace kestrune
