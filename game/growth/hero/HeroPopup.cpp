/*
 * Runs the hero window: it fills the header figures, switches between the six tabs and dresses the
 * preview figure. Initialize brings every figure and dot up to date and then presses the character
 * tab; from there OnTabPressed hides all parts and shows those of the chosen tab. Changes of coins
 * and diamonds arrive through Root's events, whereas level and experience are pushed in by calls
 * to UpdateLevel and UpdateExp. The preview goes through one Dresser, which collects pieces until
 * RepackSkinOnce shows them.
 */
#include "game/growth/hero/HeroPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroClassData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/PromotionData.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/PromotionPopup.h"
#include "game/hud/HUD.h"
#include "game/quests/NavigatorHand.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(HeroPopup);

namespace {

// The steps at which the tabs behind the first one open.
constexpr Tutorial OpensAt[] = {Tutorial::Pet, Tutorial::Pet, Tutorial::Costume, Tutorial::UpgradeClass,
                                Tutorial::EquipmentBox};

}  // namespace

// The promotion dot has no call of its own here, because UpdateLevel checks it. The equipment dot
// is refreshed directly instead of through CheckEquipmentNotice, which would leave it outdated
// until the end of the frame.
void HeroPopup::Initialize() {
  const Root& root = *Root::Instance();
  CheckCharacterNotice();
  CheckSkillNotice();
  CheckCoworkerNotice();
  CheckCustomizeNotice();
  RefreshEquipmentNotice();
  UpdateLevel(root.UserData->PlayerLevel);
  UpdateExp();
  UpdateCombatPower();
  UpdatePromotion();
  ChangeTrainingCoin(root.UserData->TrainingCoin);
  ChangeDia(root.UserData->Dia);
  BindUIEventListener();
  CheckUnlock();
  PressTab(CategoryBtns, CharacterTab);
  // The window has just opened on the character tab, so during this tutorial the hand points at
  // the button of the equipment tab.
  if (EquipmentFrame->IsSlotUpgradeTutorial) {
    NavigatorHand& hand = *root.HUD->NavigatorHand;
    hand.ActivateHand();
    hand.Light->Show();
    hand.object->SetWorldPosition(CategoryBtns.at(EquipmentTab)->object->WorldPosition());
  }
  EquipmentFrame->HidePopups();
}

void HeroPopup::BindButtons() {
  UpdateUnlockStage();
  GrowthWindow::BindButtons();
  // Any animation other than idle_3 leads to idle_3, so the first press works whatever the figure
  // is playing.
  ChangePosBtn->OnClick.Add(
      this, [this] { CharacterAnim->Set(CharacterAnim->Current() == "idle_3" ? "idle_4" : "idle_3", true); });
  Root::Instance()->OnChangeTrainingCoin.Add(this, &HeroPopup::ChangeTrainingCoin);
  Root::Instance()->OnChangeDia.Add(this, &HeroPopup::ChangeDia);
}

void HeroPopup::Close() {
  contentUI->DeactivateHero();
  Root& root = *Root::Instance();
  // The rest ends the tutorial step that had the player open this window. An ordinary close stops
  // here, so the events are not tracked and the battle AI is not started again.
  if (!root.IsOnTutorial || root.UserData->Tutorial != Tutorial::Stat) return;
  root.TD->TrackEvent("char_growth_close");
  root.TD->TrackEvent("auto_mode_tutorial_create");
  root.IsOnTutorial = false;
  if (StageManager* stage = StageManager::Instance()) stage->StartAIForTutorialEnd();
}

bool HeroPopup::IsUnlocked(int tab) const {
  // OpensAt leaves out the character tab, which has no condition, so a tab's entry lies one below
  // its number: CostumeTab is 3 and reads OpensAt[2], Tutorial::Costume. A new tab needs its entry
  // at the matching place.
  return tab == CharacterTab || HasReached(OpensAt[tab - 1]);
}

void HeroPopup::UpdateUnlockStage() {
  for (int tab = SkillTab; tab <= EquipmentTab; ++tab) SetUnlockStage(tab, OpensAt[tab - 1]);
}

void HeroPopup::OnTabPressed(int tab) {
  // This comes before anything is hidden, so pressing a locked tab leaves the current one on
  // screen.
  if (!IsUnlocked(tab)) return Toast(Texts::NotOpenYet);
  // Everything is hidden first, so each case below lists only what its tab shows. A part added to
  // a tab must also be added to DisableAllFrame, or it stays visible on the other tabs.
  DisableAllFrame();
  const auto open = [this](const auto& frame) {
    frame->object->Show();
    frame->Initialize(this);
  };
  // The comparison relies on the order of Tab: the character, skill and coworker tabs show the
  // combat power, the three after them do not.
  CombatPowerUI->object->SetShown(tab <= CoworkerTab);
  switch (tab) {
    case CharacterTab:
      HeroInfo->Show();
      ClassSkillInfo->Show();
      ShowPreview(-42.5f);
      open(CharacterFrame);
      break;
    case SkillTab:
      HeroSkillInfo->Show();
      ClassSkillInfo->Show();
      ShowPreview(24);
      SkillNewDot->Hide();
      open(SkillFrame);
      break;
    case CoworkerTab:
      CoworkerInfo->Show();
      CoworkerNewDot->Hide();
      open(CoworkerFrame);
      break;
    case CostumeTab:
      HeroInfo->Show();
      ShowPreview(-70);
      CustomNewDot->Hide();
      open(CustomizeFrame);
      break;
    case PromotionTab:
      open(PromotionInfo);
      open(PromotionFrame);
      break;
    case EquipmentTab:
      HeroEquipmentInfo->Show();
      open(EquipmentFrame);
      break;
  }
  MarkTab(tab);
}

void HeroPopup::ShowPreview(float y) {
  CharacterTransform->object->Show();
  CharacterTransform->SetAnchoredPosition({0, y});
}

void HeroPopup::DisableAllFrame() {
  for (Object* part : {CharacterFrame->object, SkillFrame->object, CoworkerFrame->object, CustomizeFrame->object,
                       PromotionFrame->object, EquipmentFrame->object, CombatPowerUI->object, HeroInfo.Get(),
                       HeroSkillInfo.Get(), ClassSkillInfo.Get(), CoworkerInfo.Get(), PromotionInfo->object,
                       HeroEquipmentInfo.Get(), CharacterTransform->object})
    part->Hide();
}

void HeroPopup::UpdateLevel(int level) {
  SetLevelText(*Level, level);
  CheckPromoteNotice();
  // The level may rise while a tab that depends on it is open.
  if (IsOpen(CharacterFrame)) CharacterFrame->UpdateCharacterStat();
  if (!IsOpen(PromotionInfo)) return;
  PromotionInfo->UpdateLevel();
  PromotionInfo->UpdateExp();
  PromotionInfo->CheckPromoteNotice();
}

void HeroPopup::UpdateExp() {
  const Root& root = *Root::Instance();
  // The number of rows in the experience table serves as the highest level: with 200 rows, level
  // 200 shows MAX and a full bar.
  if (root.UserData->PlayerLevel >= root.GameData->TableDataDic<HeroExpData>().size()) {
    ExpText->SetText("MAX");
    ExpFill->Fill = 1;
    return;
  }
  const int needed = root.HUD->GetMaxExp();
  ExpText->SetText(FormatText("{0} / {1}", root.UserData->Exp, needed));
  ExpFill->Fill = needed > 0 ? float(root.UserData->Exp / needed) : 0;
}

void HeroPopup::UpdatePromotion() {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<PromotionData>(root.UserData->Promotion);
  // Without a row for the saved promotion, the icon and the name stay as they were.
  if (!row) return;
  PromotionIcon->Sprite = Sprite::Find(row->IconSprite);
  PromotionClass->SetText(LocalizedText(row->NameKey));
}

void HeroPopup::ChangeTrainingCoin(int coin) {
  Gold->SetText(FormatText("{0:N0}", coin));
}

void HeroPopup::ChangeDia(std::int64_t dia) {
  Dia->SetText(GameUtilities::Number::Convert(double(dia)));
}

int HeroPopup::GetClassUpLevel(const HeroClassData& row) {
  constexpr int byStep[] = {15, 30, 60, 90, 120};
  // The cast turns a negative step into a huge number, so one comparison catches both ends. Step 2
  // gives 60; step 5 or -1 gives 100.
  return std::size_t(row.ClassStep) < std::size(byStep) ? byStep[row.ClassStep] : 100;
}

Dresser& HeroPopup::Preview() {
  // Made on first use and then kept, so that pieces from separate calls gather on the same
  // dresser.
  if (!preview) preview.emplace(CharacterAnim, Dresser::Sheath::With);
  return *preview;
}

void HeroPopup::LoadAttachment() {
  // A restart may have brought another player.
  Preview().Clear();
  Preview().Put(WornCostumes());
  RepackSkinOnce();
  Root::Instance()->CleanAtlases();
}

// The last argument is ignored; the slot alone decides where the sprite goes. Callers that change
// several parts can put them all and repack once.
void HeroPopup::UpdateSkeletonAnim(Ref<Sprite> sprite, std::string_view slot, std::string_view) {
  Preview().Put(slot, sprite);
}

void HeroPopup::RepackSkinOnce() {
  Preview().Show();
}

void HeroPopup::ChangeHeroClassCostume(int heroClass, bool changeFace) {
  // Unlike LoadAttachment, this does not clear first, so the class's pieces are put over what the
  // preview already wears.
  Preview().Put(ClassCostumes(HeroClass(heroClass), changeFace));
  RepackSkinOnce();
}

}  // namespace kestrune
