#pragma once

#include "game/modes/deck/DeckEditor.h"

namespace kestrune {

// The editor of the world boss's deck.
class WorldBossSetting : public DeckEditor {
  CONTENT(WorldBossSetting);

 public:
  static constexpr int SkillTab = 0, DragonTab = 1;

  FIELD(Ref<Object>, SkillDot);
  FIELD(Ref<Object>, DragonDot);

  // A tab has been opened, and what was new in it has been seen.
  Event<> OnSeen;

  void Initialize(int tab);

 private:
  void OnTabShown(DeckPart part) override;
};

}  // namespace kestrune
