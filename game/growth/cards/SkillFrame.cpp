#include "game/growth/cards/SkillFrame.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(SkillFrame);

void SkillFrame::Initialize(Ref<HeroPopup> popup) {
  Popup = popup;
  Open();
}

void SkillFrame::CheckTabNotice() {
  ContentUI::Instance().HeroPopup->CheckSkillNotice();
}

float SkillFrame::BonusPercent() const {
  return Root::Instance()->GetSkillHeroStatPercent();
}

void SkillFrame::OnSlotChanged(int slot, int, int id) {
  const Root& root = *Root::Instance();
  const StageManager* stage = StageManager::Instance();
  if (stage && !stage->UsesStageDeck()) return;
  if (stage && stage->Hero)
    if (const auto executor = stage->Hero->Get<HeroSkillExecutor>())
      executor->SetSkill(id == -1 ? nullptr : root.HeroSkillLoader->GetSkill(id), slot);
  root.HUD->UpdateSkillSocket(root.UserData->HeroSkillList);
}

void SkillFrame::GoToSummon() {
  const Root& root = *Root::Instance();
  if (root.UserData->Tutorial <= Tutorial::HeroSkill) return Toast(Texts::NotOpenYet);
  ContentUI& ui = ContentUI::Instance();
  ui.DeactivateHero();
  root.HUD->SummonButton->Press();
  PressTab(ui.SummonPopup->CategoryBtn, SummonCategory::Skill);
}

}  // namespace kestrune
