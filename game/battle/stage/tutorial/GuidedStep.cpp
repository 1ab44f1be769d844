#include "game/battle/stage/tutorial/GuidedStep.h"

#include <algorithm>
#include <cmath>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/LookAtTarget.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/tutorial/ContentUnlock.h"
#include "game/battle/units/Player.h"
#include "game/gacha/GachaPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/rules/TimeManager.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/SaveManager.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

constexpr int DragonText = 100504, BoxText = 100553, BetterBoxText = 100506, ClassText = 100510;
constexpr int FirstBuySeconds = 28 * 24 * 3600;

bool IsLoading() {
  return Root::Instance()->IsLoadingStage || Root::Instance()->IsLoadingSplash;
}

// The section's spot for the guide, or beside the hero who has come to rest there.
Vec3 PlaceOfGuide(const StageManager& stage) {
  constexpr float Apart = 2.2f;
  const StageSection& section = *stage.CurrentSection();
  const Vec3 spot = section.TutorialCharSpawnPoint->WorldPosition(), hero = stage.Hero->object->WorldPosition();
  if (std::max(std::abs(spot.x - hero.x), std::abs(spot.y - hero.y)) >= Apart) return spot;
  const bool hasRoom = hero.x + 2 * Apart < section.BorderRight->WorldPosition().x;
  return hero + Vec3{hasRoom ? Apart : -Apart, 0};
}

void BringInGuide() {
  StageManager& stage = *StageManager::Instance();
  const Ref<Object> guide = PoolManager::Instance()->GetObject(stage.TutorialChar, stage.object);
  CamController& camera = *Root::Instance()->CamController;
  camera.SetFollowTarget(guide);
  camera.ZoomIn(0.9f);
  Skeleton& figure = *guide->GetInChildren<Skeleton>();
  figure.SetData(stage.TutorialCharAnims.at(0));
  figure.Set("idle", true);
  guide->SetWorldPosition(PlaceOfGuide(stage));
  LookAtTarget& look = *guide->Get<LookAtTarget>();
  look.characterSize = 3;
  look.LookAtTargetPos(stage.Hero->object->WorldPosition());
  ShowPuff(guide->WorldPosition());
}

// Null for a button that the previous step has not brought onto the screen: the hand skips it.
Ref<Button> IfShown(Ref<Button> button) {
  return button->object->IsShownInTree() ? button : nullptr;
}

HeroPopup& HeroWindow() {
  return *ContentUI::Instance().HeroPopup;
}

void PresentDragon() {
  ShownContentUI().ActivateDragonGetEffect(0, [] {
    ContentUI::Instance().object->Hide();
    if (StageManager* stage = StageManager::Instance()) {
      stage->SpawnDragon();
      stage->SpawnOtherSectionsTotem();
    }
    // The unlocking animation leads into another guide, so it is left out while the player is away.
    HUD& hud = *Root::Instance()->HUD;
    hud.UnlockDragon(!hud.IsUnattended());
  });
}

void GuideToBetterBox() {
  const Root& root = *Root::Instance();
  root.HUD->CheckEquipmentStepUpNotice();
  root.TutorialUI->ActivateNPC(Localized(BetterBoxText));
  const auto levelUp = [] {
    const Root& game = *Root::Instance();
    return game.UserData->Gold >= game.GetBoxLevelUpGoldAmount() ? IfShown(HeroWindow().EquipmentFrame->LevelUpBtn)
                                                                 : nullptr;
  };
  root.TutorialUI->ActivateHands({[] { return Root::Instance()->HUD->EquipmentBoxButton; }, levelUp,
                                  [] { return IfShown(HeroWindow().EquipmentFrame->AccelerateBtn); },
                                  [] { return IfShown(ContentUI::Instance().AcceleratePopup->UseBtn); }},
                                 ResumeBattle);
}

void GuideToFirstClass() {
  Root& root = *Root::Instance();
  StageManager::Instance()->Hero->UpdatePlayerData(root.UserData->PlayerLevel);
  root.HUD->UpdatePlayerLevel();
  root.TutorialUI->ActivateNPC(Localized(ClassText));
  const auto changeClass = [] {
    Root::Instance()->TutorialUI->ActivateHands(
        {[] { return HeroWindow().CategoryBtns.at(HeroPopup::PromotionTab); },
         [] { return IfShown(HeroWindow().PromotionInfo->ClassUpBtn); },
         [] { return IfShown(ContentUI::Instance().ClassUpPopup->ClassChangeBtn); },
         [] { return IfShown(ContentUI::Instance().ClassUpPopup->ClassChangeNoticeBtn); }},
        ResumeBattle);
  };
  root.TutorialUI->ActivateHand("on", root.HUD->HeroButton->object, changeClass, false, false, true);
}

void OpenSummons() {
  Root& root = *Root::Instance();
  root.SetContentNew("PetSlot", true);
  StartCharacterOffer();
  root.HUD->UnlockShop(false);
  CheckNotices({Notice::Hero, Notice::Shop, Notice::FirstBuyChar});
  root.HUD->UnlockSummon(true);
}

// What the player needs to follow the step. It is given only once, even if the step is repeated on another device.
void GiveWhatItTakes(Tutorial step) {
  Root& root = *Root::Instance();
  const auto isFirst = [&root](std::string_view gift) {
    const bool isNew = !root.UserData->ContNewDic.contains(gift);
    if (isNew) root.SetContentNew(gift, false);
    return isNew;
  };
  if (step == Tutorial::EquipmentBox && isFirst("GuideBoxes")) root.AddBox(10, Contents::TUTORIAL_EQUIPMENTBOX);
  if (step == Tutorial::UpgradeBox && isFirst("GuideTickets")) root.AddAccelerateTicket(2);
}

// Where a button of the main screen unlocks, its own guide leads on and ends the step.
void Begin(Tutorial step) {
  Root& root = *Root::Instance();
  root.IsOnTutorial = true;
  GiveWhatItTakes(step);
  switch (step) {
    case Tutorial::Stat: root.HUD->UnlockHero(true); return root.HUD->UnlockFarming(true);
    case Tutorial::Transform: return root.TutorialUI->ActivateNPC(Localized(DragonText), PresentDragon);
    case Tutorial::EquipmentBox:
      root.TutorialUI->ActivateNPC(Localized(BoxText));
      return root.HUD->UnlockEquipmentBox(true);
    case Tutorial::UpgradeBox: return GuideToBetterBox();
    case Tutorial::Pet: return OpenSummons();
    case Tutorial::UpgradeClass: return GuideToFirstClass();
    default: return ResumeBattle();
  }
}

}  // namespace

void StageSection::TriggerTutorial(Tutorial tutorial) {
  if (tutorial < Tutorial::Stat || Root::Instance()->IsLoadingStage || AnnounceContent(tutorial)) return;
  // The hero must not wait for the player all night.
  if (!Root::Instance()->HUD->IsUnattended()) StartRoutine(GuideThrough(tutorial));
}

Routine GuideThrough(Tutorial step) {
  Root& root = *Root::Instance();
  StageManager::Instance()->StopAIForTutorial();
  if (root.UserData->Tutorial >= Tutorial::EquipmentSlot) co_await Until{[&root] { return !root.IsOnTutorial; }};
  co_await Until{[&root] { return root.HUD->IsAllPopupClosed() || root.HUD->IsUnattended(); }};
  if (IsLoading()) co_return;
  if (root.HUD->IsUnattended()) co_return StageManager::Instance()->StartAIForTutorialEnd();
  SaveManager::SetValue(root.UserData->Tutorial, step, Topic::Quest);
  root.HUD->CheckTutorialQuestNotice();
  BringInGuide();
  ClearScreenForGuide();
  Begin(step);
}

void StartCharacterOffer() {
  const Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->Time_FirstBuyChar, std::to_string(root.TimeManager->NowTime + FirstBuySeconds),
                        Topic::Time);
}

void ResumeBattle() {
  Root::Instance()->IsOnTutorial = false;
  if (StageManager* stage = StageManager::Instance()) stage->StartAIForTutorialEnd();
}

void WithdrawGuide() {
  Root& root = *Root::Instance();
  UIGuideTutorial& guide = *root.TutorialUI;
  // The first press closes the speech. While it is open, the step is taken back and comes again later; a player who has
  // begun to follow it finds the rest by himself. The lesson about the dragon's button saves its step only at the tap.
  Tutorial& step = root.UserData->Tutorial;
  if (guide.TutorialNPC->object->IsShown() && guide.TargetButton() != root.HUD->DragonSkillButton)
    SaveManager::SetValue(step, Tutorial(int(step) - 1), Topic::Quest);
  guide.ReleaseTutorial();
  root.IsOnTutorial = false;
  if (const Ref<GachaPopup> summons = ContentUI::Instance().GachaPopup) summons->IsTutorialCoworkerTicket = false;
  if (const Ref<HeroPopup> hero = ContentUI::Instance().HeroPopup) hero->EquipmentFrame->OnTutorial = false;
  ClearScreenForGuide();
  root.SetTimeScale(1);
  ResumeBattle();
}

void ClearScreenForGuide() {
  const HUD& hud = *Root::Instance()->HUD;
  hud.ContentUI->CloseAllContent();
  hud.ContentUI->object->Hide();
  if (hud.RewardWindow->object->IsShown()) hud.RewardWindow->CloseBtn->Press();
  if (hud.DefeatWindow->object->IsShown()) hud.DefeatWindow->CloseBtn->Press();
  hud.UIPopupWindow->object->Hide();
  // The guide has a hand of its own.
  hud.NavigatorHand->DeactivateHand();
}

}  // namespace kestrune
