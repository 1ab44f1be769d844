#include "game/app/places/PlaceChanger.h"

#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/Steps.h"
#include "game/app/places/UIFader.h"

namespace kestrune {

REGISTER(PlaceChanger);

namespace {

constexpr float CoverSeconds = 0.8f, DiagonalUncoverSeconds = 2, StageUncoverSeconds = 1.2f;

void Release(Root& root) {
  // While a return to the boot is under way, the root still counts as loading.
  root.IsLoadingStage = root.IsLoadingSplash;
  root.IsLoadingChallengeStage = false;
  root.EventSystem.SetEnabled(true);
}

}  // namespace

PlaceChanger& PlaceChanger::Of(Root& root) {
  return *root.GetOrAdd<PlaceChanger>();
}

void PlaceChanger::Begin(PlaceChange change) {
  // During a return to the boot no other change may begin: it would carry the player into a game that saves nothing.
  if (Root::Instance()->IsLoadingSplash) return;
  RunOrRecover(change, change.leave);
  Cover(std::make_shared<const PlaceChange>(std::move(change)));
}

void PlaceChanger::Run(const PlaceSteps& steps) {
  for (const PlaceStep& step : steps) {
    if (!step.run) continue;
    OnStep(step.name);
    step.run(*Root::Instance());
  }
}

void PlaceChanger::Cover(Change change) {
  UIFader& fader = *Root::Instance()->UIFader;
  const Action covered(this, [this, change] { RequestScene(change); });
  if (change->veil == PlaceChange::Veil::Stage)
    fader.FadeOutStage(covered, CoverSeconds, false);
  else
    fader.FadeOutDiagnol(covered, CoverSeconds);
}

void PlaceChanger::Uncover(PlaceChange::Veil veil, PlaceSteps arrived) {
  UIFader& fader = *Root::Instance()->UIFader;
  const Action gone(this, [this, arrived = std::move(arrived)] { Run(arrived); });
  if (veil == PlaceChange::Veil::Stage)
    fader.FadeInStage(gone, StageUncoverSeconds);
  else
    fader.FadeInDiagnol(gone, DiagonalUncoverSeconds);
}

void PlaceChanger::RequestScene(Change change) {
  Root& root = *Root::Instance();
  if (root.SceneLoadManager->IsLoading()) {
    root.StartRoutine(AfterRunningLoad(change));
    return;
  }
  loadingVeil = change->veil;
  RunOrRecover(*change, change->covered);
  // A load that fails is still followed by its activation, which counts on touches being back.
  const auto load = [this, change] {
    try {
      Run({Steps::NewPlace});
      Run(change->load);
    } catch (...) {
      Root::Instance()->EventSystem.SetEnabled(true);
      throw;
    }
  };
  root.SceneLoadManager->LoadSceneByName(change->scene, load,
                                         [this, change] { RunOrRecover(*change, change->activate); });
}

Routine PlaceChanger::AfterRunningLoad(Change change) {
  Root& root = *Root::Instance();
  while (root.SceneLoadManager->IsLoading()) co_await NextFrame{};
  Release(root);
  if (change->waitsForOtherLoad)
    Cover(change);
  else if (change->veil != loadingVeil)
    Uncover(change->veil);
}

void PlaceChanger::RunOrRecover(const PlaceChange& change, const PlaceSteps& steps) {
  try {
    Run(steps);
  } catch (...) {
    Root& root = *Root::Instance();
    if (change.waitsForOtherLoad) root.IsLoadingSplash = false;
    Release(root);
    Uncover(change.veil);
    throw;
  }
}

}  // namespace kestrune
