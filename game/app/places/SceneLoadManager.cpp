#include "game/app/places/SceneLoadManager.h"

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneLoad.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/RemoteData.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(SceneLoadManager);

bool SceneLoadManager::LoadSceneByName(std::string scene, std::function<void()> onSceneLoad,
                                       std::function<void()> onSceneActivate) {
  if (isLoading) return false;
  HUD& hud = *Root::Instance()->HUD;
  hud.StageUI->StopStageTimer();
  hud.DeactivateDishUI();
  isLoading = true;
  StartRoutine(LoadSceneRoutine(std::move(scene), std::move(onSceneLoad), std::move(onSceneActivate)));
  return true;
}

Routine SceneLoadManager::LoadSceneRoutine(std::string scene, std::function<void()> onSceneLoad,
                                           std::function<void()> onSceneActivate) {
  Root& root = *Root::Instance();
  root.SetTimeScale(1);
  SceneLoad load = SceneLoad::Begin(scene);
  load.OnCompleted([self = Ref<SceneLoadManager>(this), scene, onSceneLoad] {
    self->SetActiveScene(scene);
    DestroyStrayObjects(scene);
    try {
      if (onSceneLoad) onSceneLoad();
    } catch (const std::exception& error) {
      Log::Error("{} Scene Load Error :: {}", scene, error.what());
      ShowLoadError(scene, error.what(), false);
    }
  });
  while (!load.IsDone()) {
    if (load.Progress() >= 0.9f) load.AllowActivation();
    co_await EndOfFrame{};
  }

  try {
    root.HUD->StageUI->StopStageTimer();
    if (onSceneActivate) onSceneActivate();
  } catch (const std::exception& error) {
    Log::Error("{} Scene Activate Error :: {}", scene, error.what());
    Guarded(this, "dialog", [&] { ShowLoadError(scene, error.what(), true); });
  }
  isLoading = false;
  CleanupMemoryAfterSceneLoad();
}

void SceneLoadManager::CleanupMemoryAfterSceneLoad() {
  Root::Instance()->CleanAtlasCache();
}

void SceneLoadManager::DestroyStrayObjects(const std::string& scene) {
  for (Object* top : std::vector(World::Get().Roots()))
    if (!top->IsKept() && top->Name != scene) top->Destroy();
}

void SceneLoadManager::ShowLoadError(const std::string& scene, const std::string& error, bool canPlayOn) {
  Root& root = *Root::Instance();
  UIPopupWindow& window = *root.HUD->UIPopupWindow;
  window.object->Show();
  if (canPlayOn || root.TestServerSet || (root.RemoteData && root.RemoteData->IsTestVersion()))
    window.ShowOneButtonMsgPop({}, scene + " Scene Load Error :: " + error);
  else
    window.ShowFinalMsgPop([] { Device::Quit(); }, Localized(Texts::SomethingWentWrong));
}

}  // namespace kestrune
