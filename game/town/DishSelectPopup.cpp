#include "game/town/DishSelectPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DishSelectPopup);

void DishSelectPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void DishSelectPopup::Close() {
  contentUI->DeactivateDishSelect();
}

}  // namespace kestrune
