#include "engine/draw/Atlas.h"
#include "engine/draw/Pages.h"
#include "engine/scene/Component.h"

namespace kestrune {
namespace {

// On the top object of a scene: the atlases that the scene draws from. Their pages are loaded behind the cover of the
// scene change, in the place of those that the scene before has needed.
class AtlasesInUse : public Component {
  CONTENT(AtlasesInUse);

 public:
  FIELD(std::vector<Ref<Atlas>>, Atlases);

  void OnShow() override {
    Pages::AtlasesInUse.clear();
    for (const Ref<Atlas>& atlas : Atlases) Pages::AtlasesInUse.push_back(atlas->Name());
  }
};
REGISTER(AtlasesInUse);

}  // namespace
}  // namespace kestrune
