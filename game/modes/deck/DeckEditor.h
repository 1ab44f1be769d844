#pragma once

#include <vector>

#include "game/modes/deck/DeckTab.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// Edits the deck of a battle mode, one part on each tab; on the block "Deck/Editor". A mode derives from it for its own
// rules: dots, uploads, and what the copy button does besides.
class DeckEditor : public SubPopup {
  CONTENT(DeckEditor);

 public:
  FIELD(std::vector<Ref<DeckTab>>, Tabs);
  FIELD(std::vector<Ref<class Button>>, CategoryBtns);
  // Copies the main deck's part into the tab that is shown.
  FIELD(Ref<class Button>, FieldSettingBtn);
  // Raised after every edit and copy, for the lobby's slots.
  Event<> OnDeckChange;

  // Opens it on a tab.
  void Initialize(const ModeDeck& edited, int tab);
  DeckPart ShownPart() const { return Tabs.at(shownTab)->Part; }

 protected:
  virtual void OnTabShown(DeckPart) {}
  virtual void OnEdited(DeckPart) {}
  virtual void OnCopied(DeckPart) {}
  void BindButtons() override;

  ModeDeck deck;

 private:
  void ShowTab(int tab);
  void CopyMainDeck();

  int shownTab = 0;
};

}  // namespace kestrune
