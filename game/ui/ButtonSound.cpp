#include "game/ui/ButtonSound.h"

#include "game/app/SFXManager.h"

namespace kestrune {

REGISTER(ButtonSound);

void ButtonSound::ButtonClick() {
  if (SFXManager* sound = SFXManager::Instance()) sound->PlaySFX("ButtonClick", 0.7f, true);
}

}  // namespace kestrune
