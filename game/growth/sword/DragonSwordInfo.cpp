/*
 * Runs the sword's growth: dragon skins train five stats once each, the fifth starts a timed wait,
 * and the end of the wait raises the level and clears the stats for the next round. The saved user
 * data holds the level and the trained stats, while the panel itself keeps only the chosen stat
 * and its window. The time event drives the level-up, even while the panel is hidden. Choosing a
 * sword is a second path, which saves the choice and then redraws the hero, the list and the
 * window.
 */
#include "game/growth/sword/DragonSwordInfo.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/GameData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/DragonSwordInfoData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/growth/StatChange.h"
#include "game/growth/StatTexts.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/Costumes.h"
#include "game/growth/hero/HeroLook.h"
#include "game/growth/sword/DragonSwordFrame.h"
#include "game/growth/sword/DragonSwordItem.h"
#include "game/growth/sword/SwordList.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/TimedUpgrade.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordInfo);

namespace {

using Topic = UserData::DataType;

constexpr int BossDamageLabelText = 100035, OpensAtText = 100087, FromEventsText = 100561;

struct RingStat {
  int nameText, bannerText;
  bool isPercent;
  float selectorTurn;
};
// The position in this table is the stat's number in the saved list, in the level row's Stats and
// in the button lists, so the orders must stay the same.
constexpr RingStat Ring[] = {{Texts::Evasion, 6607, true, 90},
                             {6514, 6604, true, 50},
                             {Texts::Attack, 6601, false, 0},
                             {Texts::HP, 6603, false, -50},
                             {Texts::Defence, 6602, false, -90}};
constexpr int RingSize = std::size(Ring);

const SwordTrainingData* LevelRow() {
  const Root& root = *Root::Instance();
  return root.GameData->GetTableDataByID<SwordTrainingData>(root.UserData->DragonSwordLevel);
}

bool IsLastLevel() {
  const Root& root = *Root::Instance();
  // With 30 rows in the table, level 30 is the last.
  return root.UserData->DragonSwordLevel >= root.GameData->TableDataDic<SwordTrainingData>().size();
}

bool IsTrained(int stat) {
  return Root::Instance()->UserData->DragonSwordStat.at(stat) >= 1;
}

std::string GainText(int stat) {
  // A level without a row gives a gain of 0. The gain belongs to the current level, so it has to
  // be read before the level rises.
  const float gain = LevelRow() ? LevelRow()->Stats[stat] : 0;
  return Ring[stat].isPercent ? PercentText(gain) : NumberText(gain);
}

TimedUpgrade Wait() {
  // Made anew for each call, so nothing about a running wait is kept in this panel.
  return TimedUpgrade(AccerateTimeType::DragonSwordLevel);
}

}  // namespace

void DragonSwordInfo::Initialize(Ref<DragonPopup> window) {
  // Set before the listeners are bound, because training and the timer reach the window through
  // it.
  popup = window;
  binder.BindUIEventListener();
  SelectEffect->object->Hide();
  InitSword();
  InitializeDragonSwordItems();
  ReSetSelect();
}

void DragonSwordInfo::BindUIEventListener() {
  for (int stat = 0; stat < RingSize; ++stat)
    StatButtons.at(stat)->OnClick.Add(this, [this, stat] { ChooseStat(stat); });
  StatUpgradeBtn->OnClick.Add(this, &DragonSwordInfo::TrainStat);
  SpecialDragonSwordBtn->OnClick.Add(this, [] { Toast(FromEventsText); });
  AccelerateButton->OnClick.Add(this, [] { Wait().OfferTickets(Contents::DRAGON_SWORD); });
  AdAccelerateBtn->OnClick.Add(this, [this] { Wait().OfferAd({this, [this] { UpdateWait(); }}); });
  Root::Instance()->TimeManager->OnChangeTime.Add(this, &DragonSwordInfo::UpdateSwordLevelTimer);
}

bool DragonSwordInfo::CanLevelUp() {
  // Stays true during the whole wait, so it doesn't tell that the wait is over; callers ask the
  // timer for that.
  return !IsLastLevel() &&
         std::ranges::all_of(Root::Instance()->UserData->DragonSwordStat, [](int points) { return points >= 1; });
}

bool DragonSwordInfo::HasTask() {
  const Root& root = *Root::Instance();
  // While the wait runs, only a ticket counts as something to do. Once it has ended, CanLevelUp
  // alone decides, so the order of the two questions matters.
  return root.HasUpgradableDragonSwordStat() ||
         (Wait().IsRunning() ? root.UserData->AccelerateTicket >= 1 : CanLevelUp());
}

int DragonSwordInfo::GetUpgradePrice() {
  // One price holds for all five stats of a level.
  return LevelRow() ? LevelRow()->LevelUpPrice : 0;
}

std::int64_t DragonSwordInfo::GetSwordLevelUpTimeSecond() {
  return LevelRow() ? LevelRow()->LevelUpTime : 0;
}

// --- The swords

void DragonSwordInfo::InitSword() {
  const DragonSwordDataContainer& sword = ShownSword();
  DragonSwordAnim->SetData(sword.SkeletonData);
  DragonSwordAnim->Set("animation", true);
  SwordName->SetText(LocalizedText(sword.Namekey));
  BossDamageText->SetText(FormatText("{0} {1}%", LocalizedText(BossDamageLabelText), sword.BossDamage));
  UnlockLevelText->SetText(Localized(OpensAtText, sword.UnlockLevel));
}

void DragonSwordInfo::InitializeDragonSwordItems() {
  const Root& root = *Root::Instance();
  std::vector<const DragonSwordDataContainer*> swords;
  for (const DragonSwordDataContainer& sword : root.DragonSwordData->DataList) {
    const auto* row = root.GameData->GetTableDataByID<DragonSwordInfoData>(sword.DragonSwordIdx);
    // Event swords appear only once they are owned, but normal swords are listed while still
    // locked, so that their unlock level can be seen.
    if (row && row->Locked != 1 && (sword.SpecialSwordIdx < 0 || IsSwordUnlocked(sword))) swords.push_back(&sword);
  }
  std::ranges::sort(swords, {}, [](const auto* sword) {
    // False sorts before true, so event swords lead. An event sword 7 with unlock level 0 gives
    // (false, 0, 7) and comes before a normal sword 1 with (true, 10, 1).
    return std::tuple(sword->SpecialSwordIdx < 0, sword->UnlockLevel, sword->DragonSwordIdx);
  });
  DragonSwordItems = ShowEntries<DragonSwordItem>(*SwordScroll->Content->object, *DragonSwordItemPrefab, swords.size());
  for (std::size_t i = 0; i < swords.size(); ++i) DragonSwordItems[i]->Initialize(*swords[i]);
}

void DragonSwordInfo::SelectSword(int idx) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  // Created before the save, so that it can compare the hero's stats from before the change with
  // those after it.
  const StatChange change;
  // With sword 3 equipped, choosing 3 saves -1 and choosing 5 saves 5. SwordEntry throws for an
  // unknown number before anything is saved.
  SaveManager::SetValue(user.DragonSword, user.DragonSword == idx ? -1 : SwordEntry(idx).DragonSwordIdx,
                        Topic::Property);
  // The first of a class's costumes is the equipped sword, or else its own weapon.
  if (const auto costumes = ClassCostumes(user.HeroClass); !costumes.empty())
    root.SaveCustomizeAttachment(CustomizeType::Weapon, costumes.front().ID);
  if (user.DragonSword == -1) OnScreen::WearDragonSword(-1);
  ShowHeroLook();
  root.CleanAtlases();

  change.Announce();
  InitSword();
  // The entries work out their equipped mark when they are initialized, so the list is filled
  // again.
  InitializeDragonSwordItems();
  // A sword can be selected before Initialize has set the window; then there are no texts to
  // refresh.
  if (!popup) return;
  popup->DragonSwordFrame->UpdateCombatPower();
  popup->DragonSwordFrame->UpdateDescription();
}

// --- The ring

void DragonSwordInfo::ReSetSelect() {
  selectedStat = -1;
  UpdateRing();
}

void DragonSwordInfo::ChooseStat(int stat) {
  // A second tap on the chosen stat clears the choice.
  if (stat == selectedStat) return ReSetSelect();
  selectedStat = stat;
  UpdateRing();
  PlayOnce(SelectEffect, "circle_btn_on");
  const Root& root = *Root::Instance();
  if (root.IsOnTutorial && root.UserData->Tutorial == Tutorial::DragonSword) StartRoutine(GuideToTraining());
}

Routine DragonSwordInfo::GuideToTraining() {
  co_await NextFrame{};
  // Captures nothing, so it stays valid as the hand's callback after this routine has ended.
  const auto endTutorial = [] {
    Root::Instance()->IsOnTutorial = false;
    if (StageManager* stage = StageManager::Instance()) stage->StartAIForTutorialEnd();
  };
  // A stat that is trained already has no button to point at.
  if (StatUpgradeBtn->object->IsShown())
    Root::Instance()->TutorialUI->ActivateHand("animation", StatUpgradeBtn->object, endTutorial, false, false, true);
  else
    endTutorial();
}

void DragonSwordInfo::UpdateRing() {
  const UserData& user = *Root::Instance()->UserData;
  int trained = 0;
  for (int stat = 0; stat < RingSize; ++stat) {
    trained += IsTrained(stat);
    StatTexts.at(stat)->SetText("+" + GainText(stat));
    // The dot marks a stat that is both untrained and affordable.
    StatDots.at(stat)->SetShown(!IsTrained(stat) && user.DragonSkin >= GetUpgradePrice());
    SetButtonSprite(*StatButtons[stat], IsTrained(stat) ? "ui_artifact_box_6" : "ui_artifact_box");
    Skeleton& glow = *StatUpItemAnim.at(stat);
    // An untrained stat glows only while it is chosen; a trained one keeps its glow and uses
    // another animation.
    glow.object->SetShown(IsTrained(stat) || stat == selectedStat);
    glow.Set(IsTrained(stat) ? "stat_on_idle" : "stat_idle", true);
  }
  // Three trained stats of five fill 0.6 of the gauge.
  ExpFill->Fill = float(trained) / RingSize;
  SetLevelText(*SwordLevel, user.DragonSwordLevel);
  StatUpPrice->SetText(NumberText(GetUpgradePrice()));
  Selector->SetShown(selectedStat != -1);
  // Must be settled before UpdateWait below, which reads whether this button is shown.
  StatUpgradeBtn->object->SetShown(selectedStat != -1 && !IsTrained(selectedStat));
  if (selectedStat != -1) {
    Selector->SetLocalTurn(Ring[selectedStat].selectorTurn);
    Stat->SetText(LocalizedText(Ring[selectedStat].nameText));
  }
  UpdateWait();
}

void DragonSwordInfo::TrainStat() {
  // Each stat is trained once per level, and a level without a row has no price or gain to apply.
  if (selectedStat == -1 || IsTrained(selectedStat) || !LevelRow()) return;
  Root& root = *Root::Instance();
  // A negative price is refused, since negating it would add dragon skins. When the payment fails,
  // nothing has been saved yet.
  if (GetUpgradePrice() < 0 || !root.AddDragonSkin(-GetUpgradePrice(), Contents::DRAGON_SWORD))
    return ShowItemInfo(Item::DragonSkin);
  SaveManager::SetListIdx(root.UserData->DragonSwordStat, selectedStat, 1, Topic::DragonSword);
  // True only after the last open stat has been saved, and not at the last level, so the wait
  // starts once per round.
  if (CanLevelUp()) {
    Wait().Start(GetSwordLevelUpTimeSecond());
    PlayOnce(SelectEffect, "gauge_on");
  }
  // Has to run before ReSetSelect, which sets the chosen stat to -1 and so leaves no valid index
  // into the ring.
  root.HUD->ActivateCombatPowerAlert(LocalizedText(Ring[selectedStat].bannerText), GainText(selectedStat));
  SFXManager::Instance()->PlaySFX("StatUp", 1.5f, true);
  ReSetSelect();
  RefreshHeroStats();
  popup->DragonSwordFrame->UpdateCombatPower();
  popup->CheckDragonSwordNotice();
}

// --- The wait

void DragonSwordInfo::UpdateSwordLevelTimer() {
  if (!CanLevelUp()) return;
  // Checked before the visibility, so the level also rises while the panel is hidden.
  if (Wait().HasPassed()) return DoLevelUp();
  if (!object->IsShownInTree()) return;
  UpdateWait();
  popup->CheckDragonSwordNotice();
}

void DragonSwordInfo::UpdateWait() {
  const bool isWaiting = CanLevelUp();
  // Once the ring is up to date, exactly one of four things is shown: the training button, the
  // highest-level mark, the wait's buttons or the unlock text.
  MaxLevel->SetShown(IsLastLevel() && !StatUpgradeBtn->object->IsShown());
  LevelUpButtons->SetShown(isWaiting);
  UnlockLevelText->object->SetShown(!isWaiting && !IsLastLevel() && !StatUpgradeBtn->object->IsShown());
  AccelerateNotice->SetShown(Root::Instance()->UserData->AccelerateTicket > 0);
  Wait().ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
  const std::int64_t left = Wait().Remaining();
  // From one hour on, the text shows hours and minutes: 3725 seconds give 01h 02m. Below that it
  // shows minutes and seconds: 125 give 02m 05s.
  LevelUpTimeText->SetText(left >= 3600 ? FormatText("{0:D2}h {1:D2}m", left / 3600, left / 60 % 60)
                                        : FormatText("{0:D2}m {1:D2}s", left / 60, left % 60));
}

void DragonSwordInfo::DoLevelUp() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const StatChange change;
  SaveManager::SetEncrypted(user.DragonSwordLevel, user.DragonSwordLevel + 1, Topic::Property);
  // Clearing the stats makes CanLevelUp false, so the next tick doesn't raise the level again.
  SaveManager::SetValue(user.DragonSwordStat, std::vector<int>(RingSize), Topic::DragonSword);
  // Sent after the save, so the log and the quest progress below carry the new level.
  root.HttpRequest->SendLog("DragonSwordLevelUp", user.DragonSwordLevel, root.TimeManager->NowTime,
                            GameLog::DragonSwordLevelUp);
  root.SetNewMapQuestProgress(NewMapQuestType::DragonSwordLevel, user.DragonSwordLevel);

  change.Announce();
  root.HUD->ActivateLevelUpEffect();
  SFXManager::Instance()->PlaySFX("LevelUp", 0.7f);
  // What follows only redraws. Initialize draws the same parts at the next opening, apart from
  // those in the window's frame.
  if (!object->IsShownInTree()) return;
  popup->DragonSwordFrame->UpdateStatItem();
  popup->DragonSwordFrame->UpdateCombatPower();
  popup->CheckDragonSwordNotice();
  ReSetSelect();
  InitializeDragonSwordItems();
}

}  // namespace kestrune
