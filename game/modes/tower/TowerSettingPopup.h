#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

class TowerPopup;

// The last step before the climb: the tower's own deck of skills, and the start button.
class TowerSettingPopup : public SubPopup {
  CONTENT(TowerSettingPopup);

 public:
  FIELD(Ref<class CustomizeCharacter>, MyCharacterAnim);
  // The arena's bonuses for attack, health and defence, which hold in the tower too.
  FIELD(std::vector<Ref<class Label>>, BonusStat);
  FIELD(Ref<class RankListView>, RankScroll);
  FIELD(std::vector<Ref<class DeckSlot>>, TowerSkillSlots);
  FIELD(Ref<class DeckEditor>, SkillSetting);
  FIELD(Ref<class Button>, SettingBtn);
  FIELD(Ref<class Button>, StartBtn);

  // Opens it. An empty deck becomes a copy of the main one.
  void Initialize(Ref<TowerPopup> lobby);

 private:
  void BindButtons() override;
  void ApplyBonusStat();
  void SetTowerSkillSlot();
  void ActivateSkillSetting();
  void StartClimb();

  Ref<TowerPopup> popup;
};

}  // namespace kestrune
