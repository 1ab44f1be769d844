#pragma once

#include "game/modes/deck/DeckEditor.h"

namespace kestrune {

// The team that fights in the arena, and that other players meet.
const ModeDeck& ArenaDeck();
// Whether something has been gained for that part of the deck since its tab was last opened.
bool HasNewForArena(DeckPart part);

// Edits the arena deck, and uploads it when the window closes after an edit.
class PVPSettingPopup : public DeckEditor {
  CONTENT(PVPSettingPopup);

 public:
  FIELD(std::vector<Ref<Object>>, TabDots);
  // Shown while the tab's part differs from the main deck.
  FIELD(Ref<Object>, FieldSettingDot);
  bool IsSettingChanged = false;
  // Raised when a tab has been opened, and so has nothing new any more.
  Event<> OnTabSeen;

  void Initialize(DeckPart tab);

  void OnHide() override;

 private:
  void OnTabShown(DeckPart part) override;
  void OnEdited(DeckPart part) override;
  void OnCopied(DeckPart part) override { CheckFieldSettingDot(part); }
  void CheckFieldSettingDot(DeckPart part);
};

}  // namespace kestrune
