#include "game/app/SceneLoadManager.h"

namespace kestrune {

REGISTER(SceneLoadManager);

}  // namespace kestrune
