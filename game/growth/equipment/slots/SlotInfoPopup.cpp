#include "game/growth/equipment/slots/SlotInfoPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/StageNumber.h"
#include "game/app/Texts.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/jewels/JewelSocket.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotItemPanel.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/Notices.h"
#include "game/net/ContentLocks.h"
#include "game/rules/Dungeon.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SlotInfoPopup);

namespace {

constexpr int AndLaterText = 37511, InventoryLockedToastText = 100083;
constexpr int InventoryLevel = 5;
constexpr int GearDungeon = Dungeon::Treasury, SlotOfferKind = 2, SlotOfferProduct = 57;

// 0 for the stats that no slot raises.
int StatNameText(StatType stat) {
  constexpr int BossDamageText = 6507, SkillDamageText = 6509, AccuracyText = 6515;
  constexpr int texts[] = {Texts::Attack,         Texts::HP,      Texts::Defence,  Texts::CriticalChance,
                           Texts::CriticalDamage, BossDamageText, SkillDamageText, Texts::Evasion,
                           AccuracyText};
  return std::size_t(stat) < std::size(texts) ? texts[int(stat)] : 0;
}

}  // namespace

void SlotInfoPopup::OnCreate() {
  PrevSlotInfoBtn->OnClick.Add(this, [this] { ShowNeighbour(-1); });
  NextSlotInfoBtn->OnClick.Add(this, [this] { ShowNeighbour(1); });
  SocketInventoryBtn->OnClick.Add(this, &SlotInfoPopup::OpenInventory);
  GetDiaBtn->OnClick.Add(this, &SlotInfoPopup::GoToDungeon);
  GetSocketBtn->OnClick.Add(this, &SlotInfoPopup::GoToStore);
  FirstBuyBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateFirstBuyPopup(SlotOfferKind, SlotOfferProduct); });
  BindResultPanel();
  Root::Instance()->OnChangeEquipmentDia.Add(this, &SlotInfoPopup::ChangeEquipmentDia);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &SlotInfoPopup::CheckFirstBuyBtn);
}

void SlotInfoPopup::OnBackButtonPressed() {
  if (!UpgradeAni->IsShown()) Dismiss();
}

void SlotInfoPopup::Initialize(Ref<HeroEquipmentSlot> slot, int index) {
  StopRoutine(upgradeRoutine);
  announce.Run();
  Slot = slot;
  idx = index;
  growth = SlotGrowth(index);
  UpgradeAni->Hide();
  SocketInventory->Dismiss();
  InfoBG->Show();

  LevelUpUnlockStage->SetText(StageNumber(growth.Info().UnlockStage + 1) + Localized(AndLaterText));
  LevelUpLocked->SetShown(!growth.CanLevelUp());
  LevelUpUnlocked->SetShown(growth.CanLevelUp());
  EquipSlotUpToggle->SetOnSilently(RepeatSlotUpgrade.Get() == 1);
  ShowPiece();
  ShowLevel();
  UpdateJewelSocket();
  CheckFirstBuyBtn();
}

Ref<EquipmentFrame> SlotInfoPopup::Frame() const {
  return object->GetInParents<EquipmentFrame>();
}

void SlotInfoPopup::ShowPiece() {
  const Held<Equipment> piece = WornPiece(idx);
  ItemPanel->Show(idx);
  UpgradeEquipment->Show(idx);
  SlotName->SetText(EquipmentSlotName(idx));
  ATK->SetText(piece ? "+" + PieceStatText(piece->ATKStat) : "0");
  HP->SetText(piece ? "+" + PieceStatText(piece->HPStat) : "0");
  DEF->SetText(piece ? "+" + PieceStatText(piece->DEFStat) : "0");
}

std::string SlotInfoPopup::StatText(float bonus, std::string_view format) const {
  return FormatText(format, bonus) + (growth.Info().StatType <= StatType::DEF ? "" : "%");
}

void SlotInfoPopup::ShowLevel() {
  const int level = growth.Data().LV;
  SetLevelText(*SlotLevel, level);
  SetLevelText(*InventoryLockedText, InventoryLevel);
  InventoryLocked->SetShown(level < InventoryLevel);
  InventoryUnLocked->SetShown(level >= InventoryLevel);

  if (const int name = StatNameText(growth.Info().StatType)) {
    BonusStatTitle->SetText(LocalizedText(name));
    UpgradeStatName->SetText(LocalizedText(name));
  }
  SlotBonusStat->SetText(StatText(growth.BonusAt(level), "+{0:0.00}"));
  BeforeBonusStat->SetText(StatText(growth.BonusAt(level), "{0:0.00}"));
  AfterBonusStat->SetText(StatText(growth.BonusAt(level + 1), "{0:0.00}"));
  for (const Ref<Label>& price : {LevelUpDia, UpLevelUpDia}) price->SetText(NumberText(GetLevelUpDia()));
  ShowChance();
  ChangeEquipmentDia(Root::Instance()->UserData->EquipmentDia);
}

void SlotInfoPopup::ShowChance() {
  const int failures = growth.Data().FailCnt;
  const std::string bonus = NumberText(float(growth.LevelRow().CorrectionProb) * float(failures) / 100) + "%";
  std::string chance = NumberText(float(growth.Chance()) / 100) + "%";
  if (failures > 0) chance += "<color=#72FF00>(+" + bonus + ")</color>";
  for (const Ref<Label>& label : {FailCount, FailCount2}) label->SetText(NumberText(failures));
  for (const Ref<Label>& label : {CorrectionRate, CorrectionRate2}) label->SetText(bonus);
  for (const Ref<Label>& label : {SuccessRate, SuccessRate2}) label->SetText(chance);
}

void SlotInfoPopup::ChangeEquipmentDia(int dia) {
  CheckNotices({Notice::Hero});
  if (!object->IsShownInTree()) return;
  for (const Ref<Label>& balance : {EquipmentDia, UpEquipmentDia}) balance->SetText(NumberText(dia));
  ContentUI::Instance().HeroPopup->CheckCharacterNotice();
  LevelUpDot->SetShown(growth.CanLevelUp() && growth.IsAffordable(dia));
}

void SlotInfoPopup::UpdateJewelSocket() {
  Sockets->Show(growth, [this](int) { OpenInventory(); });
}

void SlotInfoPopup::RefreshSlot() {
  UpdateJewelSocket();
  Slot->UpdateLevel();
  const Ref<EquipmentFrame> frame = Frame();
  frame->UpdateEquipmentJewels();
  frame->UpdateSlotDots();
  frame->UpdateCombatPower();
  ContentUI::Instance().HeroPopup->CheckEquipmentNotice();
  CheckNotices({Notice::EquipmentBox});
}

void SlotInfoPopup::CheckFirstBuyBtn() {
  const UserData& user = *Root::Instance()->UserData;
  FirstBuyBtn->object->SetShown(user.Tutorial >= Tutorial::EquipmentSlot);
  FirstBuyNotice->SetShown(user.FirstSlotFree < 1);
}

// --- Ways out

void SlotInfoPopup::ShowNeighbour(int step) {
  Frame()->EquipmentSlots.at((idx + step + EquipmentSlotCount) % EquipmentSlotCount)->Button->Press();
}

void SlotInfoPopup::OpenInventory() {
  if (InventoryLocked->IsShown()) return Toast(InventoryLockedToastText);
  InfoBG->Hide();
  SocketInventory->Open();
  SocketInventory->Initialize(this, idx);
}

Action SlotInfoPopup::Leave() {
  Dismiss();
  ContentUI::Instance().DeactivateHero();
  return Action(this, [slot = Slot] {
    OpenHeroTab(HeroPopup::EquipmentTab);
    slot->Button->Press();
  });
}

void SlotInfoPopup::GoToDungeon() {
  if (Root::Instance()->UserData->Tutorial <= Tutorial::AutoOpenBox) return Toast(Texts::NotOpenYet);
  if (!IsLockedByServer(&RemoteData::DungeonLock)) OpenDungeonsAt(GearDungeon, Leave());
}

void SlotInfoPopup::GoToStore() {
  OpenStoreTab(StorePopup::Jewels, Leave());
}

}  // namespace kestrune
