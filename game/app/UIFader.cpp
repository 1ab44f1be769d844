#include "game/app/UIFader.h"

namespace kestrune {

REGISTER(UIFader);

}  // namespace kestrune
