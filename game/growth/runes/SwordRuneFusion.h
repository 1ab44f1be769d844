#pragma once

#include <array>
#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

class DragonPopup;

// The altar: two sword runes and dragon tears for a chance to raise a fusion rune. Everything is paid and drawn at the
// press; the animation only shows it, and the altar takes no input meanwhile.
class SwordRuneFusion : public SubPopup {
  CONTENT(SwordRuneFusion);

 public:
  // One for each fusion rune.
  FIELD(std::vector<Ref<class Button>>, FusionRuneCategorys);
  FIELD(Ref<class Image>, FusionRuneImage);
  FIELD(Ref<class Label>, FusionRuneLevel);
  FIELD(Ref<class Label>, FusionRuneName);
  FIELD(Ref<class Button>, FusionRuneInfoBtn);
  // The altar's own card, since that of the rune tab is hidden with the tab.
  FIELD(Ref<class FusionRuneInfo>, FusionRuneInfoPopup);
  FIELD(std::vector<Ref<class SwordRuneFusionSlot>>, FusionSlots);
  FIELD(Ref<class ItemGrid>, RuneScroll);
  FIELD(Ref<class Label>, MaterialHint);
  FIELD(Ref<class Label>, Probability);
  FIELD(Ref<class Label>, DragonTear);
  FIELD(Ref<class Skeleton>, RuneIdleEffect);
  FIELD(Ref<class Skeleton>, HammerAnim);
  FIELD(Ref<class Skeleton>, RuneUpgradeEffect);
  FIELD(Ref<class Button>, FusionBtn);

  // The cells of the two materials; -1 for none.
  std::array<int, 2> FusionList{-1, -1};

  void Initialize(Ref<DragonPopup> dragonPopup);
  // In percent; may be 0 or less.
  int GetProbability() const;
  int GetFusionPrice() const;
  bool IsFusionRuneMaxLevel() const;
  bool IsBusy() const { return isBusy; }

  void OnCreate() override;
  void OnHide() override;

 private:
  void Close() override;
  int RuneId() const;
  int Level() const;
  bool HasBothMaterials() const { return FusionList[0] >= 0 && FusionList[1] >= 0; }

  void SelectCategory(int index);
  void SetCategoryImage();
  void RefreshRuneItems();
  void UpdateFusionSlots();
  void UpdateFusionRuneInfo();
  void UpdateTear();
  void ShowInfo();
  void ToggleMaterial(int cell);

  void AskAndFuse();
  void FusionRunes();
  Routine ShowFusion(bool isSuccess);

  Ref<DragonPopup> popup;
  int selectedCategory = 0;
  bool isBusy = false;
  // Tells the rest of the game of a success; set until it is shown or the altar is hidden.
  Action announce;
};

}  // namespace kestrune
