#include "game/growth/runes/SwordRuneFusion.h"

#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/growth/StatChange.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/items/Hammer.h"
#include "game/growth/items/Reserve.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/RuneCards.h"
#include "game/growth/runes/RuneRules.h"
#include "game/growth/runes/SwordRuneFusionSlot.h"
#include "game/net/RemoteData.h"
#include "game/net/UserInfo.h"
#include "game/social/chat/ChatManager.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SwordRuneFusion);

namespace {

constexpr int FirstAnnouncementText = 72013, TwoRunesText = 100093, FailedText = 100094, NotMadeText = 100095,
              NoChanceText = 113004, MaterialsText = 113005;
constexpr int LowestMaterialGrade = 4;

}  // namespace

void SwordRuneFusion::OnCreate() {
  for (int index = 0; index < int(FusionRuneCategorys.size()); ++index)
    FusionRuneCategorys[index]->OnClick.Add(this, [this, index] { SelectCategory(index); });
  RuneScroll->OnTap.Add(this, &SwordRuneFusion::ToggleMaterial);
  FusionRuneInfoBtn->OnClick.Add(this, &SwordRuneFusion::ShowInfo);
  FusionBtn->OnClick.Add(this, &SwordRuneFusion::AskAndFuse);
  BindUIEventListener();
}

void SwordRuneFusion::Initialize(Ref<DragonPopup> dragonPopup) {
  popup = dragonPopup;
  FusionRuneInfoPopup->Dismiss();
  HammerAnim->object->Hide();
  RuneUpgradeEffect->object->Hide();
  SelectCategory(0);
}

void SwordRuneFusion::OnHide() {
  SubPopup::OnHide();
  isBusy = false;
  announce.Run();
}

void SwordRuneFusion::Close() {
  if (!isBusy) PressTab(popup->CategoryBtns, DragonPopup::RuneTab);
}

// --- The numbers

int SwordRuneFusion::RuneId() const {
  return FirstFusionRune + selectedCategory;
}

int SwordRuneFusion::Level() const {
  return kestrune::FusionRuneLevel(RuneId());
}

int SwordRuneFusion::GetProbability() const {
  if (!HasBothMaterials()) return 0;
  int percent = -Level();
  for (const int cell : FusionList) percent += RuneScroll->Entries().at(cell).grade * 5 - 10;
  return percent;
}

int SwordRuneFusion::GetFusionPrice() const {
  return Level() * 75 + 500;
}

bool SwordRuneFusion::IsFusionRuneMaxLevel() const {
  const FusionRuneData* row = FindFusionRune(RuneId());
  return !row || Level() >= row->MaxLevel;
}

// --- What is shown

void SwordRuneFusion::SelectCategory(int index) {
  if (isBusy) return;
  selectedCategory = index;
  SetCategoryImage();
  RefreshRuneItems();
  UpdateFusionRuneInfo();
  UpdateTear();
}

void SwordRuneFusion::SetCategoryImage() {
  for (int index = 0; const Ref<Button>& button : FusionRuneCategorys) {
    const bool isMade = kestrune::FusionRuneLevel(FirstFusionRune + index) > 0, isChosen = index == selectedCategory;
    button->Image()->Sprite = Sprite::Find((isMade ? "icon_rune_13_" : "icon_rune_lock_13_") + NumberText(index++));
    button->object->SetLocalScale(isChosen ? 1.1f : 0.9f);
    Rect& rect = *button->object->GetRect();
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, isChosen ? 6.0f : 0});
  }
}

void SwordRuneFusion::RefreshRuneItems() {
  const FusionRuneData* fusion = FindFusionRune(RuneId());
  std::vector<const DragonSwordRuneData*> rows = ReserveRunes();
  std::erase_if(rows, [fusion](const DragonSwordRuneData* row) {
    return !fusion || row->Grade < LowestMaterialGrade ||
           std::ranges::count(fusion->FusionRuneType, row->StatType) == 0;
  });
  RuneScroll->SetEntries(ListCopies(rows, Root::Instance()->UserData->DragonSwordRuneDict));
  RuneScroll->ScrollToFirst();
  FusionList = {-1, -1};
  UpdateFusionSlots();
}

void SwordRuneFusion::UpdateFusionSlots() {
  for (std::size_t slot = 0; slot < FusionList.size(); ++slot) {
    FusionSlots.at(slot)->ClearSlot();
    if (FusionList[slot] >= 0) FusionSlots[slot]->SetRune(RuneScroll->Entries().at(FusionList[slot]));
  }
  Probability->SetText(NumberText(GetProbability()) + "%");
}

void SwordRuneFusion::UpdateFusionRuneInfo() {
  const FusionRuneData* row = FindFusionRune(RuneId());
  if (!row) return;
  FusionRuneLevel->SetText(FormatText("Lv. {0}<color=#859C69><size=22> / {1}</size></color>", Level(), row->MaxLevel));
  FusionRuneImage->Sprite = Sprite::Find(row->Icon);
  FusionRuneName->SetText(LocalizedText(row->NameKey));
  RuneIdleEffect->Set("idle_" + NumberText(selectedCategory), true);
  if (row->StatKey.size() >= 2)
    MaterialHint->SetText(Localized(MaterialsText, LocalizedText(row->StatKey[0]), LocalizedText(row->StatKey[1]),
                                    GradeName(LowestMaterialGrade)));
}

void SwordRuneFusion::UpdateTear() {
  const int price = GetFusionPrice(), held = Root::Instance()->UserData->DragonTear;
  DragonTear->SetText(IsFusionRuneMaxLevel()
                          ? "MAX"
                          : FormatText(held < price ? "<color=#FF0000>{0}</color>/{1}" : "{0}/{1}", price, held));
}

void SwordRuneFusion::ShowInfo() {
  if (isBusy) return;
  if (Level() <= 0) return Toast(NotMadeText);
  FusionRuneInfoPopup->Initialize(popup->DragonSwordRuneFrame, RuneId(), true);
}

void SwordRuneFusion::ToggleMaterial(int cell) {
  if (isBusy) return;
  if (RuneScroll->IsSelected(cell)) {
    RuneScroll->SetSelected(cell, false);
    std::ranges::replace(FusionList, cell, -1);
    return UpdateFusionSlots();
  }
  if (IsFusionRuneMaxLevel()) return Toast(Texts::HighestLevel);
  if (HasBothMaterials()) {
    RuneScroll->SetSelected(FusionList[0], false);
    FusionList = {FusionList[1], -1};
  }
  const int slot = FusionList[0] < 0 ? 0 : 1;
  FusionList[slot] = cell;
  RuneScroll->SetSelected(cell, true);
  UpdateFusionSlots();
  FusionSlots[slot]->ActivateEquipEffect();
}

// --- The fusion

void SwordRuneFusion::AskAndFuse() {
  if (isBusy) return;
  if (!HasBothMaterials()) return Toast(TwoRunesText);
  if (GetProbability() > 0 || Root::Instance()->UserData->DragonTear < GetFusionPrice()) return FusionRunes();
  Confirm(Localized(NoChanceText), Action(this, [this] { FusionRunes(); }));
}

void SwordRuneFusion::FusionRunes() {
  if (isBusy || !HasBothMaterials() || !object->IsShownInTree()) return;
  Root& root = *Root::Instance();
  const auto& reserve = root.UserData->DragonSwordRuneDict;
  const int first = RuneScroll->Entries().at(FusionList[0]).id, second = RuneScroll->Entries().at(FusionList[1]).id;
  if (CopiesOf(reserve, first) < 1 || CopiesOf(reserve, second) < (first == second ? 2 : 1)) return RefreshRuneItems();
  if (!root.AddDragonTear(-GetFusionPrice(), Contents::FUSION_RUNE)) return Toast(Texts::NotEnough);

  const bool isSuccess = Random::Range(0, 100) < GetProbability();
  TakeReserveRune(first);
  TakeReserveRune(second);
  if (isSuccess) {
    int& level = root.UserData->FusionRunes.at(selectedCategory).LV;
    SaveManager::SetEncrypted(level, level + 1, UserData::DataType::Property);
    PlaceFusionRunes();
    announce = Action(this, [text = FirstAnnouncementText + selectedCategory, level] {
      RefreshHeroStats();
      const Root& root = *Root::Instance();
      if (level >= root.RemoteData->BroadCastFusionRuneLevel)
        root.ChatManager->SendBroadCastMessage(text, root.UserInfo->Nickname, -1, level);
    });
  }
  isBusy = true;
  StartRoutine(ShowFusion(isSuccess));
}

Routine SwordRuneFusion::ShowFusion(bool isSuccess) {
  std::vector<Ref<Object>> materials;
  for (const Ref<SwordRuneFusionSlot>& slot : FusionSlots) materials.push_back(slot->Body);
  co_await StrikeWithHammer(HammerAnim, materials);

  PlayedAnimation melting;
  for (const Ref<SwordRuneFusionSlot>& slot : FusionSlots) melting = slot->ActivateDecomposeEffect();
  co_await melting;

  SetCategoryImage();
  UpdateTear();
  RefreshRuneItems();
  UpdateFusionRuneInfo();
  co_await PlayOnce(RuneUpgradeEffect, isSuccess ? "success" : "fail");

  isBusy = false;
  announce.Run();
  popup->CheckRuneNotice();
  if (isSuccess)
    popup->ActivateRuneFusionResult(Root::Instance()->UserData->FusionRunes.at(selectedCategory));
  else
    Toast(FailedText);
}

}  // namespace kestrune
