#include "game/ui/DynamicCanvasMatch.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

namespace kestrune {

REGISTER(DynamicCanvasMatch);

void DynamicCanvasMatch::OnStart() {
  if (!scaler) scaler = Get<Canvas>();
  Rect::Of(*object).OnResized.Add(this, &DynamicCanvasMatch::Apply);
  Apply();
}

void DynamicCanvasMatch::Apply() {
  scaler->SetMatchesHeight(Screen::Size().y / Screen::Size().x <= 16.0f / 9);
}

}  // namespace kestrune
