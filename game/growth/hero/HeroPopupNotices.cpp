/*
 * Works out which tabs of the hero window carry a dot, from the player's progress and from what
 * there is to do. For skills, coworkers and costumes, a locked tab shows no dot at all, and a
 * tab's first-time mark takes precedence over its ordinary dot. Most checks run at once, but the
 * equipment check can wait for OnLateFrame.
 */
#include "game/app/Root.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/hud/Notices.h"
#include "game/hud/notices/HeroNotices.h"
#include "game/state/UserData.h"

namespace kestrune {

// The dots on the tabs of the hero window.

void HeroPopup::CheckCharacterNotice() {
  CharacterNotice->SetShown(HasTrainingToDo());
}

void HeroPopup::CheckSkillNotice() {
  if (!IsUnlocked(SkillTab)) return SkillNewDot->Hide(), SkillNotice->Hide();
  // When the first-time mark is shown, the ordinary check is skipped, as it could hide the dot
  // again.
  if (ShowNewOnce("SkillSlot", *SkillNewDot, *SkillNotice)) return CheckNotices({Notice::Hero});
  SkillNotice->SetShown(HasSkillsToUse());
}

void HeroPopup::CheckCoworkerNotice() {
  if (!IsUnlocked(CoworkerTab)) return CoworkerNewDot->Hide(), CoworkerNotice->Hide();
  if (ShowNewOnce("PetSlot", *CoworkerNewDot, *CoworkerNotice)) return CheckNotices({Notice::Hero});
  CoworkerNotice->SetShown(HasCoworkersToUse());
}

void HeroPopup::CheckPromoteNotice() {
  const Root& root = *Root::Instance();
  const bool canClassUp = PromotionInfo::CanClassUp(CurrentClassRow());
  // Either reason is enough for the dot: a possible class change or a promotion that can be
  // cleared.
  PromoteNotice->SetShown(IsUnlocked(PromotionTab) && (canClassUp || root.HasClearablePromotion()));
}

void HeroPopup::CheckCustomizeNotice() {
  if (!IsUnlocked(CostumeTab)) return CustomNewDot->Hide(), CustomizeNotice->Hide();
  if (!ShowNewOnce("Costume", *CustomNewDot, *CustomizeNotice)) CustomizeNotice->SetShown(HasCostumesToSee());
}

void HeroPopup::OnLateFrame() {
  if (equipmentNoticeOutdated) RefreshEquipmentNotice();
}

void HeroPopup::RefreshEquipmentNotice() {
  equipmentNoticeOutdated = false;
  EquipmentNotice->SetShown(HasEquipmentToDo());
}

}  // namespace kestrune
