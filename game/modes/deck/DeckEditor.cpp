#include "game/modes/deck/DeckEditor.h"

#include "engine/ui/Button.h"
#include "game/app/SFXManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DeckEditor);

void DeckEditor::Initialize(const ModeDeck& edited, int tab) {
  deck = edited;
  Open();
  ShowTab(tab);
}

void DeckEditor::BindButtons() {
  FieldSettingBtn->OnClick.Add(this, &DeckEditor::CopyMainDeck);
  for (int tab = 0; tab < int(Tabs.size()); ++tab) {
    CategoryBtns.at(tab)->OnClick.Add(this, [this, tab] { ShowTab(tab); });
    Tabs[tab]->OnEdit.Add(this, [this, tab] {
      OnEdited(Tabs[tab]->Part);
      OnDeckChange();
    });
  }
}

void DeckEditor::ShowTab(int tab) {
  shownTab = tab;
  for (int index = 0; const Ref<DeckTab>& page : Tabs) page->object->SetShown(index++ == tab);
  Tabs.at(tab)->Initialize(deck);
  SelectTab(CategoryBtns, tab);
  SFXManager::Instance()->PlaySFX("Popup", 1.5f, true);
  OnTabShown(ShownPart());
}

void DeckEditor::CopyMainDeck() {
  if (ShownPart() == DeckPart::Dragon && !deck.Dragon) return;
  deck.CopyMain(ShownPart());
  Tabs[shownTab]->Refresh();
  OnCopied(ShownPart());
  OnDeckChange();
}

}  // namespace kestrune
