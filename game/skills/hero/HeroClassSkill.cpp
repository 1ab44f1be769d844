#include "engine/scene/Component.h"

namespace kestrune {

// A mark for templates; the skills of the classes are assets.
class HeroClassSkill : public Component {
  CONTENT(HeroClassSkill);
};
REGISTER(HeroClassSkill);

}  // namespace kestrune
