#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Changes the scene, one change at a time. Whoever asks covers the screen first and uncovers it afterwards.
class SceneLoadManager : public Component {
  CONTENT(SceneLoadManager);

 public:
  // The scene made active by the last change; empty before the first one.
  std::string ActiveScene;

  // `onSceneLoad` runs as soon as the new objects exist, `onSceneActivate` at the end of that frame. False, and neither
  // of them runs, while another change is under way.
  bool LoadSceneByName(std::string scene, std::function<void()> onSceneLoad, std::function<void()> onSceneActivate);
  bool IsLoading() const { return isLoading; }

 private:
  Routine LoadSceneRoutine(std::string scene, std::function<void()> onSceneLoad, std::function<void()> onSceneActivate);
  void SetActiveScene(std::string sceneName) { ActiveScene = std::move(sceneName); }
  // Each scene keeps only the object that is named like it.
  static void DestroyStrayObjects(const std::string& scene);
  // A scene that could not be set up ends a released version; otherwise the technical text is shown and play goes on.
  static void ShowLoadError(const std::string& scene, const std::string& error, bool canPlayOn);
  static void CleanupMemoryAfterSceneLoad();

  bool isLoading = false;
};

}  // namespace kestrune
