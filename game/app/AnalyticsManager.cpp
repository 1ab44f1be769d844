#include "game/app/AnalyticsManager.h"

namespace kestrune {

REGISTER(AnalyticsManager);

}  // namespace kestrune
