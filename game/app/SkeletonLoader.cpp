#include "game/app/SkeletonLoader.h"

namespace kestrune {

REGISTER(SkeletonLoader);

}  // namespace kestrune
