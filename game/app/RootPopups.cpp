#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

constexpr int WindowsAFrame = 2;

void Root::CreatePopup(std::string path, Ref<Object> parent, std::function<Ref<Component>(Ref<Object>)> take) {
  StartRoutine(LoadAndInstantiate(std::move(path), parent, std::move(take)));
}

Routine Root::LoadAndInstantiate(std::string path, Ref<Object> parent,
                                 std::function<Ref<Component>(Ref<Object>)> take) {
  const Ref<ContentUI> content = HUD->ContentUI;
  // Windows that are asked for together are spread over several frames. So no frame makes them all, and their templates
  // are not all in memory as text at once.
  for (int frames = content->CountWindowsBeingMade() / WindowsAFrame; frames > 0; --frames) co_await NextFrame{};
  Template::Loading loading = Template::Load(path);
  co_await loading;
  const Ref<Object> popup = loading.Make(parent.Get());
  if (!popup) {
    Log::Error("{} 로드 실패!", path);
    take({});
    co_return;
  }
  content->activePopups[path] = popup;
  ReorderPopups();
  const Ref<Component> component = take(popup);
  if (component && std::ranges::find(content->AllPopups, component) == content->AllPopups.end())
    content->AllPopups.push_back(component);
}

void Root::RemovePopup(Ref<Component> comp) {
  ContentUI& content = *HUD->ContentUI;
  content.activePopups.erase(fmt::format("Popup/{}", comp->GetClass().name));
  if (std::erase(content.AllPopups, comp)) comp->object->Destroy();
}

void Root::ReorderPopups() {
  const ContentUI& content = *HUD->ContentUI;
  for (int place = 0; const ContentUI::PopupOrder& order : content.PopupOrders) {
    const auto found = content.activePopups.find(order.Address);
    if (found != content.activePopups.end() && found->second)
      found->second->SetSiblingIndex(order.Order < 0 ? place : order.Order);
    ++place;
  }
}

}  // namespace kestrune
