#pragma once

// How windows are made, opened and closed; for the sources that call OpenWindow or define the methods of ContentUI.

#include "game/app/Root.h"
#include "game/ui/ContentUI.h"
#include "game/ui/HideWhenEmpty.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

template <class Window>
void ContentUI::Create(Ref<Window>& window, std::string_view path, const OnMade& each) {
  if (window || !loading.emplace(path).second) return;
  const auto take = [this, &window, path = std::string(path), each](Ref<Window> made) {
    loading.erase(path);
    window = made;
    // A damaged template makes an object without the window on it.
    if (!made)
      if (const auto rest = activePopups.extract(path); rest && rest.mapped()) rest.mapped()->Destroy();
    if (each) Guarded(this, "a new window", [&] { each(bool(made), path); });
  };
  Root::Instance()->CreatePopup<Window>(std::string(path), object, take);
}

template <class Window, std::invocable<Window&> Fill>
void ContentUI::Open(Ref<Window> window, Fill fill) {
  window->object->Show();
  fill(*window);
  PopupManager::Instance()->PushPopup(window);
}

template <class Window>
void ContentUI::Open(Ref<Window> window) {
  Open(window, [this](Window& shown) { shown.Initialize(this); });
}

template <class Window, std::invocable<Window&> Fill>
void ContentUI::OpenOnFirstUse(Ref<Window>& window, Fill fill, WindowOpening how) {
  const auto open = [this, &window, fill, how] {
    window->object->Show();
    fill(*window);
    if (how.stacked) PopupManager::Instance()->PushPopup(window);
    if (how.replacesMenu) CloseSideMenu();
  };
  if (window) return open();
  const std::string path =
      how.path.empty() ? "Popup/" + std::string(Window::StaticClass().name) : std::string(how.path);
  if (loading.contains(path)) return;
  ++awaited;
  SetCreating(true);
  Create(window, path, [this, open, wasShown = object->IsShown()](bool made, std::string_view) {
    // First, so that the window may bring up the veil itself, and one that fails cannot leave it on.
    if (--awaited == 0) SetCreating(false);
    if (!made) return OnLoadFailed();
    // Another window may have closed meanwhile and hidden the container. Then it is shown for this window alone, and
    // hidden with it.
    const bool isAlone = wasShown && !object->IsShown();
    if (isAlone) object->Show();
    open();
    if (isAlone) HideWhenEmpty::Ask(*object);
  });
}

template <class Window>
void ContentUI::OpenOnFirstUse(Ref<Window>& window, WindowOpening how) {
  OpenOnFirstUse(window, [this](Window& shown) { shown.Initialize(this); }, how);
}

template <class Window>
void ContentUI::Close(Ref<Window> window, Container container) {
  if (window) {
    window->object->Hide();
    PopupManager::Instance()->RemovePopup(window);
  }
  if (container == Container::Hide) HideWhenEmpty::Ask(*object);
}

template <class Window>
void ContentUI::Discard(Ref<Window> window, Container container) {
  Close(window, container);
  if (window) Root::Instance()->RemovePopup(window);
}

// The open window of each class, or null. Declared inside OpenWindow there would be one for each kind of values, and
// the same window could open twice.
template <class Window>
Ref<Window> openWindow;

template <class Window, class... Values>
void ContentUI::OpenWindow(Values... values) {
  object->Show();
  OpenOnFirstUse(openWindow<Window>, [this, ... values = std::move(values)](Window& shown) {
    shown.contentUI = this;
    shown.Initialize(values...);
  });
}

}  // namespace kestrune
