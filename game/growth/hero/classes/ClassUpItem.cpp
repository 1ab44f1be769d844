#include "game/growth/hero/classes/ClassUpItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/growth/hero/HeroClasses.h"

namespace kestrune {

REGISTER(ClassUpItem);

void ClassUpItem::Initialize(int classId) {
  id = classId;
  ClassName->SetText(LocalizedText(ClassRow(id).NameKey));
  SelectedFx->Hide();
  ChangeHeroClassCostume(int(ClassRow(id).HeroClass));
}

}  // namespace kestrune
