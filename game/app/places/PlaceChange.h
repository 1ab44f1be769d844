#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

class Root;

// One thing to do on the way to another place. A step without work is left out.
struct PlaceStep {
  std::string_view name;
  std::function<void(Root&)> run;
};
using PlaceSteps = std::vector<PlaceStep>;

// The way to a place: what is done at each moment of it, in order.
struct PlaceChange {
  enum class Veil { Diagonal, Stage };

  std::string scene;
  Veil veil = Veil::Diagonal;
  // At the call, before the veil begins to cover the screen.
  PlaceSteps leave{};
  // The screen is covered; the old scene is still there.
  PlaceSteps covered{};
  // The objects of the new scene exist.
  PlaceSteps load{};
  // The new objects have had their first frame. One of these steps uncovers the screen, unless the scene does that
  // itself.
  PlaceSteps activate{};
  // When another scene is being loaded, the change follows it instead of being given up.
  bool waitsForOtherLoad = false;
};

}  // namespace kestrune
