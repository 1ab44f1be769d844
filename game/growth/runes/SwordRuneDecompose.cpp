#include "game/growth/runes/SwordRuneDecompose.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SwordRuneDecompose);

void SwordRuneDecompose::Initialize(Ref<DragonPopup>) {
  PENDING();
}

void SwordRuneDecompose::OnBackButtonPressed() {
  PENDING();
}

}  // namespace kestrune
