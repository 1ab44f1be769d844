#include "game/growth/hero/HeroPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(HeroPopup);

void HeroPopup::Initialize() {
  PENDING();
  BindUIEventListener();
}

void HeroPopup::LoadAttachment() {
  PENDING();
}

void HeroPopup::UpdateSkeletonAnim(Ref<Sprite>, std::string_view, std::string_view) {
  PENDING();
}

void HeroPopup::CheckCharacterNotice() {
  PENDING();
}

void HeroPopup::Close() {
  contentUI->DeactivateHero();
}

}  // namespace kestrune
