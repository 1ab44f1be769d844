/*
 * Runs the five-tab dragon window. Initialize fills the counters, dots and locks and then presses
 * the requested tab, while the handlers added in BindButtons keep the counters current afterwards.
 * A tab press hides the parts of all tabs and opens only those of the chosen one. The notice
 * checks share BeginNoticeCheck, which settles the locked and new states before a check looks for
 * something to do.
 */
#include "game/growth/dragons/DragonPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/ContentOpenLevel.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/DragonRelicInfo.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonAbilityInfo.h"
#include "game/growth/dragons/DragonEquipPopup.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/SpecialDragonEquipPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/DragonSwordRuneInfo.h"
#include "game/growth/runes/SwordRuneDecompose.h"
#include "game/growth/runes/SwordRuneFusion.h"
#include "game/growth/runes/SwordRuneFusionResult.h"
#include "game/growth/sword/DragonSwordEquipPopup.h"
#include "game/growth/sword/DragonSwordFrame.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/hud/Notices.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonPopup);

namespace {

constexpr int AtLevelText = 114002, RelicsLockedText = 100560;

template <class Frame, class... Arguments>
void Open(const Ref<Frame>& frame, const Arguments&... arguments) {
  // The object is shown before its Initialize runs. Parts that need no window, such as
  // DragonRelicInfo, are opened without arguments.
  frame->object->Show();
  frame->Initialize(arguments...);
}

// The same for popups that the back key closes.
template <class Popup, class Argument>
void Push(const Ref<Popup>& popup, const Argument& argument) {
  Open(popup, argument);
  PopupManager::Instance()->PushPopup(popup);
}

template <class Popup>
void Remove(const Ref<Popup>& popup) {
  // DisableAllFrame calls this whether or not the popup is open, so RemovePopup also receives
  // popups that were not pushed.
  popup->object->Hide();
  PopupManager::Instance()->RemovePopup(popup);
}

}  // namespace

void DragonPopup::Initialize(int idx) {
  BindUIEventListener();
  UpdateCombatPower();
  const UserData& user = *Root::Instance()->UserData;
  CheckDragonNotice();
  CheckAbilityNotice();
  CheckRelicNotice();
  CheckRuneNotice();
  ChangeDragonFruit(user.DragonFruit);
  ChangeDragonPie(user.DragonPie);
  ChangeRelicTicket(user.RelicTicket);
  // ChangeDragonSkin checks the sword's dots too. A second check would hide the dot that marks the tab as new.
  ChangeDragonSkin(user.DragonSkin);
  ChangeTear(user.DragonTear);
  UpdateDragonButtonIcon();
  CheckUnlock();
  // The press comes last because OnTabPressed hides the new dot of the opened tab. A notice check
  // after it could light that dot again while the player is already looking at the tab.
  PressTab(CategoryBtns, idx);
}

void DragonPopup::BindButtons() {
  UpdateUnlockStage();
  GrowthWindow::BindButtons();
  SpecialDragonBtn->OnClick.Add(this, [this] { ActivateSpecialDragonEquipPopup(0); });
  Root& root = *Root::Instance();
  // The handlers are the same methods that Initialize calls for the first fill, so a counter is
  // written in one place only.
  root.OnChangeDragonFruit.Add(this, &DragonPopup::ChangeDragonFruit);
  root.OnChangeDragonPie.Add(this, &DragonPopup::ChangeDragonPie);
  root.OnChangeDragonSkin.Add(this, &DragonPopup::ChangeDragonSkin);
  root.OnChangeDragonTear.Add(this, &DragonPopup::ChangeTear);
  root.OnChangeRelicTicket.Add(this, &DragonPopup::ChangeRelicTicket);
}

void DragonPopup::Close() {
  contentUI->DeactivateDragon();
}

bool DragonPopup::IsUnlocked(int tab) const {
  switch (tab) {
    case AbilityTab: return HasReached(Tutorial::DragonStat);
    case RelicTab: return Root::Instance()->UserData->PlayerLevel >= ContentOpenLevel::DragonRelic;
    case SwordTab: return HasReached(Tutorial::DragonSword);
    case RuneTab: return HasReached(Tutorial::DragonSwordRune);
  }
  // DragonTab has no case above, so it is open from the start.
  return true;
}

void DragonPopup::UpdateUnlockStage() {
  SetUnlockStage(AbilityTab, Tutorial::DragonStat);
  // The first tab is never locked and has no text here, so the index is one less than the tab:
  // RelicTab is 2 and uses entry 1. Relics open by player level, the other tabs by tutorial step.
  UnlockText.at(RelicTab - 1)->SetText(Localized(AtLevelText, ContentOpenLevel::DragonRelic));
  SetUnlockStage(SwordTab, Tutorial::DragonSword);
  SetUnlockStage(RuneTab, Tutorial::DragonSwordRune);
}

void DragonPopup::OnTabPressed(int tab) {
  // The lock is tested before anything is hidden, so pressing a locked tab leaves the current one
  // on screen.
  if (!IsUnlocked(tab))
    return Toast(tab == RelicTab ? Localized(RelicsLockedText, ContentOpenLevel::DragonRelic)
                                 : Localized(Texts::NotOpenYet));
  // With everything hidden first, each case below lists only what its own tab shows.
  DisableAllFrame();
  switch (tab) {
    case DragonTab:
      FruitObj->Show();
      Open(DragonInfo, this);
      Open(DragonFrame, this, true);
      break;
    case AbilityTab:
      PieObj->Show();
      Open(DragonAbilityFrame, this);
      // DragonInfo serves both this tab and DragonTab, and is initialized anew for each.
      Open(DragonInfo, this);
      Open(DragonAbilityInfo);
      // Opening the tab uses up its new dot. The red dot stays, since it depends on what there is
      // to do.
      AbilityNewDot->Hide();
      break;
    case RelicTab:
      RelicTicketObj->Show();
      Open(DragonRelicInfo);
      Open(DragonRelicFrame, this);
      RelicNewDot->Hide();
      break;
    case SwordTab:
      DragonSkinObj->Show();
      Open(DragonSwordInfo, this);
      Open(DragonSwordFrame, this);
      SwordNewDot->Hide();
      break;
    case RuneTab:
      RuneTicketObj->Show();
      Open(DragonSwordRuneInfo);
      Open(DragonSwordRuneFrame, this);
      SwordRuneNewDot->Hide();
      break;
  }
  // Relies on the order of Tab: DragonTab (0) and AbilityTab (1) show the combat power, the tabs
  // from RelicTab (2) on do not.
  CombatPowerObj->SetShown(tab <= AbilityTab);
  MarkTab(tab);
}

void DragonPopup::DisableAllFrame() {
  for (const auto& part : {FruitObj, PieObj, RelicTicketObj, DragonSkinObj, RuneTicketObj, CombatPowerObj})
    part->Hide();
  for (Object* part :
       {DragonInfo->object, DragonRelicInfo->object, DragonSwordInfo->object, DragonSwordRuneInfo->object,
        DragonFrame->object, DragonRelicFrame->object, DragonSwordRuneFrame->object, FusionResult->object,
        DragonAbilityInfo->object, DragonAbilityFrame->object, DragonSwordFrame->object, DragonEquipPopup->object,
        SpecialDragonEquipPopup->object, DragonSwordEquipPopup->object})
    part->Hide();
  // These two are registered with PopupManager by Push, so hiding them is not enough: the back key
  // would still find them there.
  Remove(SwordRuneDecompose);
  Remove(SwordRuneFusion);
}

void DragonPopup::CheckDragonNotice() {
  CheckNotices({Notice::Dragon});
  // This tab is never locked and has no new dot, so it does without BeginNoticeCheck. Its red dot
  // waits for the tutorial step instead.
  DragonNotice->SetShown(HasReached(Tutorial::Transform) && DragonFrame::CanFeed());
}

bool DragonPopup::BeginNoticeCheck(int tab, std::string_view content, Object& newDot, Object& notice) {
  CheckNotices({Notice::Dragon});
  newDot.Hide();
  notice.Hide();
  // The lock is tested first, so ShowNewOnce is not called for a locked tab and its single showing
  // is saved for the time when the tab opens. Both dots are already hidden by then, which leaves a
  // locked tab with neither.
  return IsUnlocked(tab) && !ShowNewOnce(content, newDot, notice);
}

void DragonPopup::CheckAbilityNotice() {
  if (BeginNoticeCheck(AbilityTab, "DragonStat", *AbilityNewDot, *AbilityNotice))
    AbilityNotice->SetShown(Root::Instance()->HasUpgradableDragonStat());
}

void DragonPopup::CheckRelicNotice() {
  if (!BeginNoticeCheck(RelicTab, "DragonRelic", *RelicNewDot, *RelicNotice)) return;
  const Root& root = *Root::Instance();
  // An upgrade is reason enough for the dot. An empty slot counts only if the player also has a
  // relic to put into it.
  RelicNotice->SetShown(root.HasUpgradableDragonRelic() ||
                        (root.HasEmptyRelicSlot() &&
                         PlayerFacts::HasSpare(root.UserData->DragonRelicDic, root.UserData->DragonRelicList)));
}

void DragonPopup::CheckDragonSwordNotice() {
  if (BeginNoticeCheck(SwordTab, "DragonSword", *SwordNewDot, *SwordNotice))
    SwordNotice->SetShown(DragonSwordInfo::HasTask());
}

void DragonPopup::CheckRuneNotice() {
  if (!BeginNoticeCheck(RuneTab, "SwordRune", *SwordRuneNewDot, *RuneNotice)) return;
  const Root& root = *Root::Instance();
  // Runes have no upgrade test here: the dot needs both a free slot and a spare rune.
  RuneNotice->SetShown(root.HasEmptyRuneSlot() &&
                       PlayerFacts::HasSpare(root.UserData->DragonSwordRuneDict, root.UserData->DragonSwordRuneList));
}

void DragonPopup::ChangeDragonFruit(int amount) {
  Fruit->SetText(NumberText(amount));
}

void DragonPopup::ChangeDragonPie(int amount) {
  Pie->SetText(NumberText(amount));
}

void DragonPopup::ChangeRelicTicket(int amount) {
  RelicTicket->SetText(NumberText(amount));
}

void DragonPopup::ChangeDragonSkin(int amount) {
  DragonSkin->SetText(NumberText(amount));
  CheckDragonSwordNotice();
}

void DragonPopup::ChangeTear(int amount) {
  // The tears go into the RuneTicket label, the counter of the rune tab.
  RuneTicket->SetText(NumberText(amount));
}

void DragonPopup::UpdateDragonButtonIcon() {
  // The sprite name is built from the dragon's number: dragon 3 gives
  // icon_main_dragon_transform_3.
  DragonButtonIcon->Sprite =
      Sprite::Find(FormatText("icon_main_dragon_transform_{0}", Root::Instance()->UserData->CurrDragonIdx));
}

void DragonPopup::ActivateDragonEquipPopup(int dragonIdx) {
  // Nothing is hidden here, so the current tab stays on beneath the popup until the next
  // DisableAllFrame hides the popup as well. The same holds for the two methods below.
  DragonEquipPopup->Open();
  DragonEquipPopup->Initialize(dragonIdx);
}

void DragonPopup::ActivateSpecialDragonEquipPopup(int specialDragonIdx) {
  SpecialDragonEquipPopup->Open();
  SpecialDragonEquipPopup->Initialize(specialDragonIdx);
}

void DragonPopup::ActivateDragonSwordEquipPopup(int swordIdx) {
  DragonSwordEquipPopup->Open();
  DragonSwordEquipPopup->Initialize(swordIdx);
}

void DragonPopup::ActivateSwordRuneDecompose() {
  // Must come before Push, because DisableAllFrame also removes the popup that is about to open.
  // The tab's own parts stay hidden until a tab is pressed again.
  DisableAllFrame();
  Push(SwordRuneDecompose, this);
}

void DragonPopup::ActivateSwordRuneFusion() {
  DisableAllFrame();
  Push(SwordRuneFusion, this);
}

void DragonPopup::ActivateRuneFusionResult(const FusionRune& rune) {
  // The fusion popup is left as it is while the result shows. DisableAllFrame later hides the
  // result with the rest.
  FusionResult->object->Show();
  FusionResult->Activate(rune);
}

}  // namespace kestrune
