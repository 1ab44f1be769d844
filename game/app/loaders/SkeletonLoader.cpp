#include "game/app/loaders/SkeletonLoader.h"

namespace kestrune {

REGISTER(SkeletonLoader);

}  // namespace kestrune
