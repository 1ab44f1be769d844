#include "game/growth/hero/ClassTreePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ClassTreePopup);

void ClassTreePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ClassTreePopup::Close() {
  contentUI->DeactivateClassTree();
}

}  // namespace kestrune
