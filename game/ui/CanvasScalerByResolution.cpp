#include "game/ui/CanvasScalerByResolution.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

namespace kestrune {

REGISTER(CanvasScalerByResolution);

void CanvasScalerByResolution::OnStart() {
  if (!StartManually) SetCanvasScale();
}

void CanvasScalerByResolution::SetCanvasScale() {
  Get<Canvas>()->SetMatchesHeight(Screen::Size().y / Screen::Size().x <= 1.45f);
}

}  // namespace kestrune
