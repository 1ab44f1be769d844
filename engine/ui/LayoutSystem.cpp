#include "engine/ui/LayoutSystem.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

namespace kestrune {

void LayoutSystem::Add(Rect& rect) {
  waiting.push_back(&rect);
}

void LayoutSystem::AddResized(Rect& rect) {
  if (std::ranges::find(resized, Ref<Rect>(&rect)) == resized.end()) resized.push_back(&rect);
}

void LayoutSystem::Update() {
  if (!(screenSize == Screen::Size())) {
    screenSize = Screen::Size();
    World::Get().ForEach<Canvas>([](Canvas& canvas) { canvas.Fit(); }, true);
  }
  Settle();
  if (resized.empty()) return;
  for (const Ref<Rect>& rect : std::exchange(resized, {}))
    if (rect) rect->OnResized();
  Settle();
}

void LayoutSystem::Settle() {
  // One layout may outdate another; two that never agree get their next chance in the next frame.
  const std::size_t most = waiting.size() * 4;
  std::size_t done = 0;
  for (; done < waiting.size() && done < most; ++done)
    // Hidden ones wait until they are shown.
    if (Rect* rect = waiting[done].Get(); rect && rect->object->IsShownInTree()) rect->Settle();
  waiting.erase(waiting.begin(), waiting.begin() + std::ptrdiff_t(done));
}

}  // namespace kestrune
