#include "game/gacha/SummonAftermath.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/StatChange.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

Ref<CardTab> TabOf(CardKind kind) {
  const ContentUI& ui = ContentUI::Instance();
  if (kind == CardKind::Skill) return ui.HeroPopup->SkillFrame;
  if (kind == CardKind::Coworker) return ui.HeroPopup->CoworkerFrame;
  return ui.DragonPopup->DragonRelicFrame;
}

void Guide(const std::vector<Ref<Button>>& buttons, Action endAction) {
  std::vector<UIGuideTutorial::Target> targets;
  for (const Ref<Button>& button : buttons) targets.emplace_back([button] { return button; });
  Root::Instance()->TutorialUI->ActivateHands(std::move(targets), std::move(endAction));
}

}  // namespace

void EndGuidedSummon() {
  Root::Instance()->IsOnTutorial = false;
  if (StageManager* stage = StageManager::Instance()) stage->StartAIForTutorialEnd();
}

void RefreshAfterSummon(CardKind kind) {
  const Ref<CardTab> tab = TabOf(kind);
  tab->CheckTabNotice();
  if (tab->object->IsShownInTree()) tab->Refresh();
  RefreshHeroStats();
  if (kind == CardKind::Relic) CheckNotices({Notice::DragonRelic});
}

void GuideAfterSummon(CardKind kind) {
  const ContentUI& ui = ContentUI::Instance();
  const Ref<CardTab> tab = TabOf(kind);
  if (kind == CardKind::Coworker)
    return Guide({ui.GachaPopup->CloseBtn, ui.SummonPopup->CloseButton, Root::Instance()->HUD->HeroButton,
                  ui.HeroPopup->CategoryBtns.at(HeroPopup::CoworkerTab), tab->EquipAllBtn},
                 EndGuidedSummon);

  Guide({ui.GachaPopup->CloseBtn, tab->UpgradeAllBtn}, [tab, result = ui.UpgradeAllPopup] {
    Action equipAll = [tab] { Guide({tab->EquipAllBtn}, EndGuidedSummon); };
    // The result opens only when a card has risen.
    if (IsOpen(result))
      result->CloseAction = std::move(equipAll);
    else
      equipAll.Run();
  });
}

}  // namespace kestrune
