#include "game/growth/runes/SwordRuneFusion.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SwordRuneFusion);

void SwordRuneFusion::Initialize(Ref<DragonPopup>) {
  PENDING();
}

void SwordRuneFusion::OnBackButtonPressed() {
  PENDING();
}

}  // namespace kestrune
