#include "game/social/UpdateNotePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(UpdateNotePopup);

void UpdateNotePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void UpdateNotePopup::Close() {
  contentUI->DeactivateUpdateNote();
}

}  // namespace kestrune
