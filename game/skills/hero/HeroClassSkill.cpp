#include "engine/scene/Component.h"

namespace kestrune {

// Does nothing, and no template uses it at present. The skills of the classes are assets.
class HeroClassSkill : public Component {
  CONTENT(HeroClassSkill);
};
REGISTER(HeroClassSkill);

}  // namespace kestrune
