// Boxes open by themselves, batch by batch; what is below the chosen grade is sold at once.
#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxOpenData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/BoxButton.h"
#include "game/quests/Quest.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

// Each piece in the bag needs an id of its own.
constexpr int EquipmentIds = 1000;
constexpr int FullBagText = 100952, NoBoxesText = 100953;

struct Batch {
  double gold = 0;
  // The last piece of the best grade that the box can give.
  const EquipmentData* highGrade = nullptr;
};

// The equipment tab; null unless the player is looking at it.
Ref<EquipmentFrame> ShownTab() {
  const Ref<HeroPopup> window = ContentUI::Instance().HeroPopup;
  return IsOpen(window) && IsOpen(window->EquipmentFrame) ? window->EquipmentFrame : nullptr;
}

void RestTab() {
  if (const Ref<EquipmentFrame> tab = ShownTab()) {
    tab->UpdateEquipmentBoxButton();
    tab->SetInitialBoxAnim();
  }
}

void SwitchOff(int reasonText) {
  Toast(reasonText);
  SaveManager::SetValue(Root::Instance()->UserData->AutoCreateOpt, false, UserData::DataType::UserInfo);
  RestTab();
}

Batch OpenBoxes(int count) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  root.AddBox(-count, Contents::OPEN_BOX);
  root.HUD->Quest->AddProgress(QuestType::OpenBox, count);
  root.AddDailyQuestProgress(DailyQuestType::OpenBox, count);
  root.AddWeeklyQuestProgress(WeeklyQuestType::OpenBox, count);
  root.AddRouletteQuestProgress(RouletteQuestType::OpenBox, count);

  Batch batch;
  const Ref<EquipmentFrame> tab = ShownTab();
  const int highestGrade = root.GetHighestEquipmentCreateGrade();
  for (int i = 0; i < count; ++i) {
    const auto* row = root.GameData->GetTableDataByID<EquipmentData>(root.GetEquipmentEID());
    if (!row) continue;
    if (row->Grade < user.CreateGradeOpt) {
      batch.gold += SalePrice(Equipment{.EID = row->ID});
    } else if (const Held<Equipment> piece = root.AddEquipment(row->ID)) {
      if (tab) tab->AddedEquipmentList.push_back(piece->ID);
      if (row->Grade == highestGrade) batch.highGrade = row;
    }
  }
  SaveManager::SetValue(user.EquipmentSalesGold, user.EquipmentSalesGold + batch.gold, UserData::DataType::UserInfo);
  return batch;
}

Routine SellGoldRoutine(Ref<HUD> hud, double saleGoldAmount, float time) {
  co_await RealSeconds{time};
  const Ref<WidgetGroup> label = hud->EquipmentSellGoldIcon;
  hud->EquipmentSellGoldText->SetText(GameUtilities::Number::Convert(saleGoldAmount));
  Tween::KillOn(label);
  label->object->Show();
  label->Opacity = 0;
  const Ref<Rect> rect = label->Get<Rect>();
  rect->SetAnchoredPosition({0, 30});
  Tween::MoveAnchored(rect, {0, 40}, 1).RealTime();
  Tween::Fade(label, 1, 1).RealTime().OnDone(label.Get(), [label] { label->object->Hide(); });
  co_await RealSeconds{0.3f};
  if (const Ref<EquipmentFrame> tab = ShownTab()) tab->AddGetCoin(saleGoldAmount);
}

void ShowBatch(HUD& hud, const Batch& batch) {
  if (batch.gold >= 1) hud.StartRoutine(SellGoldRoutine(&hud, batch.gold, 0.9f));
  hud.CheckEquipmentBoxNotice();
  hud.CheckHeroNotice();
  hud.UpdateLastAddedEquipment();
  BoxFigure(hud)->Set("open_1");
  if (IsOpen(hud.ContentUI->HeroPopup)) hud.ContentUI->HeroPopup->CheckEquipmentNotice();
  const Ref<EquipmentFrame> tab = ShownTab();
  if (!tab) return;
  if (batch.highGrade) tab->SetHighGradeAnim(*batch.highGrade);
  tab->SetBoxAnim(batch.highGrade != nullptr);
  tab->UpdateSellGold();
  tab->InitEquipmentItems(1.3f);
  tab->CheckEquipNotice();
}

void StopWithFullBag(HUD& hud) {
  SwitchOff(FullBagText);
  if (const Ref<HeroPopup> window = hud.ContentUI->HeroPopup) {
    window->CheckEquipmentNotice();
    window->EquipmentFrame->CheckEquipNotice();
    window->EquipmentFrame->CheckCreateNotice();
    window->EquipmentFrame->CheckSellNotice();
  }
  BoxFigure(hud)->Queue("idle_close_full", true);
}

// The state is read anew after every wait, since another login may have replaced it.
Routine AutoCreateEquipmentRoutine(Ref<HUD> hud, int boxesPerBatch) {
  const Root& root = *Root::Instance();
  const Ref<Skeleton> box = BoxFigure(*hud);
  while (root.UserData->AutoCreateOpt) {
    if (root.AppPause) co_await NextFrame{};
    if (root.IsInvenEquipmentFull()) {
      // The bag was filled by something other than boxes.
      hud->UpdateLastAddedEquipment();
      RestTab();
      KeepLooping(*box, "idle_close_full");
      co_await Until{[&root] { return !root.UserData->AutoCreateOpt || !root.IsInvenEquipmentFull(); }};
      if (!root.UserData->DataInit) co_return;
      continue;
    }
    const int freeIds = EquipmentIds - int(root.UserData->InvenEquipmentDic.size());
    if (const int count = std::min({boxesPerBatch, root.UserData->ItemBox, freeIds}); count > 0) {
      ShowBatch(*hud, OpenBoxes(count));
      if (root.IsInvenEquipmentFull()) co_return StopWithFullBag(*hud);
    }
    if (root.UserData->ItemBox < 1) {
      SwitchOff(NoBoxesText);
      co_return hud->CheckEquipmentBoxNoticeState();
    }
    box->Queue("idle", true);
    co_await RealSeconds{hud->AutoCreateWaitTime};
    if (!root.UserData->DataInit) co_return;
  }
  if (root.IsInvenEquipmentFull())
    KeepLooping(*box, "idle_close_full");
  else
    hud->CheckEquipmentBoxNoticeState();
}

}  // namespace

void HUD::ActivateAutoCreateEquipment() {
  StopAutoCreateEquipment();
  const Root& root = *Root::Instance();
  const auto options = root.GameData->TableDataDic<BoxOpenData>();
  int& chosen = root.UserData->CreateCountOpt;
  if (!options.Find(chosen)) SaveManager::SetValue(chosen, 0, UserData::DataType::UserInfo);
  if (const BoxOpenData* option = options.Find(chosen))
    autoCreateEquipmentRoutine = StartRoutine(AutoCreateEquipmentRoutine(this, option->BoxOpenCount));
}

void HUD::StopAutoCreateEquipment() {
  StopRoutine(autoCreateEquipmentRoutine);
}

}  // namespace kestrune
