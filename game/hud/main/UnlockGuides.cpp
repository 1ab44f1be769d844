#include "game/hud/main/UnlockGuides.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/training/TrainingRow.h"
#include "game/hud/HUD.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

constexpr int HeroGuideText = 100552, SummonGuideText = 100512;

UIGuideTutorial& Guide() {
  return *Root::Instance()->TutorialUI;
}

void Track(std::string_view event) {
  Root::Instance()->TD->TrackEvent(event);
}

Ref<Button> FirstTrainingButton() {
  return ContentUI::Instance().HeroPopup->CharacterFrame->HeroTraining->Items.at(0)->LevelUpBtn;
}

Ref<Button> StartOpeningButton() {
  EquipmentFrame& tab = *ContentUI::Instance().HeroPopup->EquipmentFrame;
  tab.OnTutorial = true;
  return tab.CreateOptionPopup->StartBtn;
}

}  // namespace

void GuideToTraining() {
  Guide().ActivateNPC(Localized(HeroGuideText));
  const auto train = [] {
    Track("first_char_growth_popup_display");
    Track("training_tutorial_create");
    Guide().ActivateHands({FirstTrainingButton}, [] { Track("first_training_click"); });
  };
  Guide().ActivateHand("on", Root::Instance()->HUD->HeroButton->object, train, true, false, true);
}

void GuideToSummon() {
  Root& root = *Root::Instance();
  root.SetContentNew("SkillSummon", true);
  ContentUI::Instance().GachaPopup->IsTutorialCoworkerTicket = true;
  root.HUD->CheckSummonNotice();
  Guide().ActivateNPC(Localized(SummonGuideText));
  const auto summon = [] {
    Guide().ActivateHands({[] { return ContentUI::Instance().SummonPopup->SummonButtons.at(1); }},
                          [] { Root::Instance()->HUD->CheckHeroNotice(); });
  };
  Guide().ActivateHand("on", root.HUD->SummonButton->object, summon, true, false, true);
}

void GuideToDragon() {
  const auto feed = [] {
    Guide().ActivateHands({[] { return ContentUI::Instance().DragonPopup->DragonFrame->LevelUpDirectBtn; }},
                          ResumeBattle);
  };
  Guide().ActivateHand("on", Root::Instance()->HUD->DragonButton->object, feed, true, false, true);
}

void GuideToBoxes() {
  HUD& hud = *Root::Instance()->HUD;
  hud.CheckEquipmentBoxNotice();
  const auto open = [] {
    Guide().ActivateHands(
        {[] { return ContentUI::Instance().HeroPopup->EquipmentFrame->CreateAutoBtn; }, StartOpeningButton},
        [] { Guide().DeactivateAllButtons(); });
  };
  Guide().ActivateHand("on", hud.EquipmentBoxButton->object, open, false, false, true);
}

}  // namespace kestrune
