#include "game/app/boot/Entry.h"

#include "engine/scene/SceneLoad.h"
#include "game/app/services/AnalyticsManager.h"

namespace kestrune {

REGISTER(Entry);

void Entry::Open() {
  Template::Find("Scene/Entry")->Make();
}

Routine Entry::LoadScreen() {
  co_await NextFrame{};
  if (!AnalyticsManager::Instance()) TD->Make()->Keep();
  // The scene takes over as soon as it has been read.
  SceneLoad::Begin("Screen").AllowActivation();
}

}  // namespace kestrune
