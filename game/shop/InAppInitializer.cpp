#include "game/shop/InAppInitializer.h"

#include "engine/device/Store.h"

namespace kestrune {

REGISTER(InAppInitializer);

void InAppInitializer::OnCreate() {
  Store::Get().StartGamingServices(environment);
}

}  // namespace kestrune
