#include "game/battle/stage/FarmingPopup.h"
#include "game/battle/stage/FinalStageRewardPopup.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/hud/StageUIFusionRuneInfo.h"
#include "game/hud/StageUISwordRuneInfo.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateFarmingPopup() {
  Open(FarmingPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateFarmingPopup() {
  Close(FarmingPopup, Container::Hide);
}

void ContentUI::ActivateFinalStageReward(Action okAction) {
  OpenOnFirstUse(FinalStageRewardPopup, [=, this](auto& window) { window.Initialize(this, okAction); });
}
void ContentUI::DeactivateFinalStageReward() {
  // This window opens by itself, perhaps over another one: the container is hidden only when nothing else is open.
  Discard(FinalStageRewardPopup, Container::Keep);
  HideIfEmpty();
}

void ContentUI::ActivateNewMapEffectPopup(const NewMapQuestData& data) {
  OpenOnFirstUse(NewMapEffectPopup, [this, &data](auto& window) { window.Initialize(this, data); }, {.stacked = false});
}
void ContentUI::DeactiateNewMapEffectPopup() {
  Discard(NewMapEffectPopup, Container::Keep);
  HideIfEmpty();
}

void ContentUI::ActivateSwordRuneInfo(int runeID) {
  OpenOnFirstUse(StageUISwordRuneInfo, [=, this](auto& window) { window.Initialize(this, runeID); },
                 {.stacked = false});
}
void ContentUI::DeactivateSwordRuneInfo() {
  Discard(StageUISwordRuneInfo, Container::Hide);
}

void ContentUI::ActivateFusionRuneInfo(int runeID, int level) {
  OpenOnFirstUse(StageUIFusionRuneInfo, [=, this](auto& window) { window.Initialize(this, runeID, level); },
                 {.stacked = false});
}
void ContentUI::DeactivateFusionRuneInfo() {
  Discard(StageUIFusionRuneInfo, Container::Hide);
}

}  // namespace kestrune
