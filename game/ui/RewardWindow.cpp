#include "game/ui/RewardWindow.h"

namespace kestrune {

REGISTER(RewardWindow);

}  // namespace kestrune
