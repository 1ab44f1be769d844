#include "game/app/SFXManager.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SFXManager);

void SFXManager::PlayBGM(std::string_view, bool, float) {
  PENDING();
}
void SFXManager::StopBGM() {
  PENDING();
}
void SFXManager::PlaySFX(std::string_view, float, bool) {
  PENDING();
}

}  // namespace kestrune
