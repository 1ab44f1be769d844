#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/app/places/PlaceChange.h"

namespace kestrune {

// Leads every change of place through its moments. Whatever fails on the way, the player is not left behind a veil or
// without touches. Its routines are the changes that wait for their time.
class PlaceChanger : public Component {
  CONTENT(PlaceChanger);

 public:
  static PlaceChanger& Of(Root& root);

  void Begin(PlaceChange change);
  void Run(const PlaceSteps& steps);
  // Runs the steps when the veil is gone.
  void Uncover(PlaceChange::Veil veil, PlaceSteps arrived = {});

  // Raised before each step, for whoever wants to follow a change.
  Event<std::string_view> OnStep;

 private:
  using Change = std::shared_ptr<const PlaceChange>;

  void Cover(Change change);
  void RequestScene(Change change);
  Routine AfterRunningLoad(Change change);
  void RunOrRecover(const PlaceChange& change, const PlaceSteps& steps);

  // Of the change whose scene is loading.
  PlaceChange::Veil loadingVeil = PlaceChange::Veil::Diagonal;
};

}  // namespace kestrune
