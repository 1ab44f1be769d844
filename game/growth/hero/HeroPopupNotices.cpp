#include "game/app/Root.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/hud/Notices.h"
#include "game/hud/notices/HeroNotices.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/UserData.h"

namespace kestrune {

// The dots on the tabs of the hero window.

void HeroPopup::CheckCharacterNotice() {
  CharacterNotice->SetShown(HasTrainingToDo());
}

void HeroPopup::CheckSkillNotice() {
  const Root& root = *Root::Instance();
  if (!IsUnlocked(SkillTab)) return SkillNewDot->Hide(), SkillNotice->Hide();
  if (ShowNewOnce("SkillSlot", *SkillNewDot, *SkillNotice)) return CheckNotices({Notice::Hero});
  SkillNotice->SetShown(
      root.HasUpgradableSkill() ||
      (root.HasEmptySkillSlot() && PlayerFacts::HasSpare(root.UserData->HeroSkillDic, root.UserData->HeroSkillList)));
}

void HeroPopup::CheckCoworkerNotice() {
  const Root& root = *Root::Instance();
  if (!IsUnlocked(CoworkerTab)) return CoworkerNewDot->Hide(), CoworkerNotice->Hide();
  if (ShowNewOnce("PetSlot", *CoworkerNewDot, *CoworkerNotice)) return CheckNotices({Notice::Hero});
  CoworkerNotice->SetShown(
      root.HasUpgradableCoworker() ||
      (root.HasEmptyCoworkerSlot() && PlayerFacts::HasSpare(root.UserData->CoworkerDic, root.UserData->CoworkerList)));
}

void HeroPopup::CheckPromoteNotice() {
  const Root& root = *Root::Instance();
  const bool canClassUp = PromotionInfo::CanClassUp(CurrentClassRow());
  PromoteNotice->SetShown(IsUnlocked(PromotionTab) && (canClassUp || root.HasClearablePromotion()));
}

void HeroPopup::CheckCustomizeNotice() {
  if (!IsUnlocked(CostumeTab)) return CustomNewDot->Hide(), CustomizeNotice->Hide();
  if (!ShowNewOnce("Costume", *CustomNewDot, *CustomizeNotice))
    CustomizeNotice->SetShown(Root::Instance()->HasNewCustomizeItem());
}

void HeroPopup::OnLateFrame() {
  if (equipmentNoticeOutdated) RefreshEquipmentNotice();
}

void HeroPopup::RefreshEquipmentNotice() {
  equipmentNoticeOutdated = false;
  EquipmentNotice->SetShown(HasEquipmentToDo());
}

}  // namespace kestrune
