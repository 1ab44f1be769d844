#include "game/ui/PopupBase.h"

namespace kestrune {

REGISTER(PopupBase);

}  // namespace kestrune
