#pragma once

#include <span>
#include <string_view>

#include "engine/scene/Ref.h"

namespace kestrune {

class Component;
class ContentUI;

// Every content window with a way to open it, and what is expected of it.
struct WindowCase {
  std::string_view path;
  void (*open)(ContentUI& content);
  // Letters for what holds. F: made at first use. S: on the popup stack. C: its close hides the container. D: its close
  // destroys it.
  std::string_view traits;

  bool Has(char trait) const { return traits.find(trait) != std::string_view::npos; }
  // Empty while it has not been made.
  Ref<Component> Window() const;
};

class AllWindows {
 public:
  // Makes the windows of the start, the town and the guild in the running game, and a player who may open them all.
  static void Make();
  // All windows that Make has begun are finished.
  static bool AreMade();
  // Without a running event the roulette closes as it opens.
  static void StartRouletteEvent();
  static std::span<const WindowCase> Cases();
};

}  // namespace kestrune
