#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace kestrune {

// Replaces the present scene by another, the template "Scene/<name>". Frames go on while it is read; it then waits
// until it may take over. Objects that were marked with Keep stay.
class SceneLoad {
 public:
  static SceneLoad Begin(std::string name);

  // 0 to 0.9 while reading, 1 when the new scene is there.
  float Progress() const;
  bool IsDone() const { return state->isDone; }
  void AllowActivation() { state->isAllowed = true; }
  // Runs as soon as the objects of the new scene exist, in the order of adding.
  void OnCompleted(std::function<void()> action) { state->completed.push_back(std::move(action)); }

 private:
  friend class SceneSwitch;
  struct State {
    std::string name;
    Template::Loading loading;
    std::vector<std::function<void()>> completed;
    bool isAllowed = false, isDone = false;
  };
  std::shared_ptr<State> state = std::make_shared<State>();
};

// Takes over scenes that are ready, at the end of a frame, when no game code is running.
class SceneSwitch : public System {
 public:
  ~SceneSwitch() override { waiting.clear(); }
  void Update() override;

 private:
  friend class SceneLoad;
  static void TakeOver(SceneLoad::State& scene);
  static inline std::vector<std::shared_ptr<SceneLoad::State>> waiting;
};

}  // namespace kestrune
