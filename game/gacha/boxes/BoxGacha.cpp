#include "game/gacha/boxes/BoxGacha.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PersistentPool.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/GameData.h"
#include "game/gacha/boxes/BoxGachaItem.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(BoxGacha);

namespace {

// In real time.
constexpr float OpeningSeconds = 0.5f, CellSeconds = 0.03f, SettleSeconds = 0.5f;
// In game time.
constexpr float RepeatSeconds = 0.6f, SkippedRepeatSeconds = 0.8f;

}  // namespace

void BoxGacha::OnCreate() {
  const auto offer = [this](Button& widget, BoxButton button) {
    widget.OnClick.Add(this, [this, button] {
      if (Pay(gachaIdx, button, false)) Activate(gachaIdx, button);
    });
  };
  offer(*OneButton1, BoxButton::First);
  offer(*OneButton2, BoxButton::Second);
  offer(*TenButton1, BoxButton::First);
  offer(*TenButton2, BoxButton::Second);
  SkipAnimToggle->OnChange.Add(this, [this](bool on) { Kind().GetTraits().SkipSetting.Set(on); });
  DisableBuyCompleteBtn->OnClick.Add(this, [this] { BuyCompletelyToggle->SetOn(false); });
  ExitBtn->OnClick.Add(this, &BoxGacha::Exit);
  Root::Instance()->OnChangeDia.Add(this, [this](std::int64_t dia) { Dia->SetText(NumberText(dia)); });
}

void BoxGacha::Init() {
  object->Show();
  BuyCompletelyToggle->SetOn(false);
  DisableBuyCompleteBtn->object->Hide();
  SkipAnimToggle->SetOnSilently(Kind().GetTraits().SkipSetting.Get() == 1);
  Dia->SetText(NumberText(Root::Instance()->UserData->Dia));
  TenButtonDiaPrice->SetText(NumberText(BoxKind::TopBoxRubies));
}

bool BoxGacha::Pay(int box, BoxButton button, bool fromCell) {
  if (!Kind().CheckCanOpen(box)) return false;
  const BoxOffer offer = Kind().Offer(box, button);
  if (!offer.IsAffordable()) {
    OnRefused();
    ShowItemInfo(offer.Currency);
    return false;
  }
  if (!Kind().Pay(offer)) return false;
  // The second offer of the top box takes rubies, and quick taps must not buy it.
  if (box == BoxKind::TopBox) Touches::AwaitPause();
  TrackPayment(box, button, fromCell);
  return true;
}

void BoxGacha::TrackPayment(int box, BoxButton button, bool) {
  const BoxOffer offer = Kind().Offer(box, button);
  SetEventProperties(box, offer.Amount, offer.Currency == Item::Dia ? "Ruby" : Kind().CurrencyLabel(box),
                     Kind().AdsLeft(box));
}

void BoxGacha::SetEventProperties(int box, int amount, std::string_view resource, int adCount) {
  eventProperties = Json::MakeObject({{"summon_id", FormatText("{0}{1}", Kind().GetTraits().AnalyticsPrefix, box)},
                                      {"used_resource_amount", amount},
                                      {"used_resource", resource},
                                      {"ad_summon_count", adCount}});
}

void BoxGacha::Activate(int box, BoxButton button) {
  gachaIdx = box;
  lastButton = button;
  StopRoutine(reveal);
  ClearItemList();
  CloseText->Hide();
  ExitBtn->Interactable = false;
  BoxAnim->SetData(BoxSkeletonDatas.at(box));
  GachaName->SetText(LocalizedText(Kind().GetTraits().FirstNameText + box));
  for (const Ref<Button>& offer : {OneButton1, OneButton2, TenButton1, TenButton2}) offer->object->Hide();
  AddReward(box, Kind().Offer(box, button).Count);
  CheckStoreDot();
}

void BoxGacha::AddReward(int box, int count) {
  const Root& root = *Root::Instance();
  Json items = Json::MakeList(), names = Json::MakeList();
  for (const BoxRow& row : Kind().Open(box, count)) {
    const Ref<BoxGachaItem> cell = PersistentPool::Instance()->GetObject<BoxGachaItem>(GachaItemPrefab, Content.Get());
    cell->object->SetLocalScale(1);
    cell->Initialize(row.Grade, Sprite::Find(row.Icon), row.CellNameKey);
    cell->CardID = row.ID;
    cell->ShowOneItemUI(count == 1);
    itemList.push_back(cell);
    items.Add(Json::MakeObject({{"id", row.ID}, {"grade", row.Grade}}));
    names.Add(Json::MakeObject({{"name", root.GameData->GetEnText(row.NameKey)}}));
  }
  eventProperties.Set("is_multi_summon", BuyCompletelyToggle->IsOn());
  eventProperties.Set("acquired_info", std::move(items));
  eventProperties.Set("acquired_item_name", std::move(names));
  if (root.serverData) {
    root.TD->TrackEvent("summon", eventProperties);
    root.SaveManger->Save();
  }
  reveal = StartRoutine(AddRewardRoutine());
}

Routine BoxGacha::AddRewardRoutine() {
  BoxAnim->Set("open");
  BoxAnim->Queue("open_idle", true);
  co_await RealSeconds{OpeningSeconds};
  const bool isSkipAnim = SkipAnimToggle->IsOn();
  for (const Ref<BoxGachaItem>& cell : itemList) {
    SFXManager::Instance()->PlaySFX("GachaNormal", 1, true);
    cell->ActivateFx();
    if (!isSkipAnim) co_await RealSeconds{CellSeconds};
  }
  co_await RealSeconds{SettleSeconds};

  ButtonOf(BoxButton::First).object->Show();
  ButtonOf(BoxButton::Second).object->Show();
  // The second offer of the top box takes rubies without a question.
  Touches::AwaitReading(TenButton2->object);
  ShowPrices(gachaIdx);
  if (BuyCompletelyToggle->IsOn()) {
    DisableBuyCompleteBtn->object->Show();
    co_await Seconds{SkipAnimToggle->IsOn() ? SkippedRepeatSeconds : RepeatSeconds};
    if (BuyCompletelyToggle->IsOn() && Kind().Offer(gachaIdx, lastButton).IsAffordable())
      co_return ButtonOf(lastButton).Press();
  }
  ExitBtn->Interactable = true;
  CloseText->Show();
}

Button& BoxGacha::ButtonOf(BoxButton button) const {
  if (gachaIdx == BoxKind::TopBox) return button == BoxButton::First ? *TenButton1 : *TenButton2;
  return button == BoxButton::First ? *OneButton1 : *OneButton2;
}

void BoxGacha::ClearItemList() {
  for (const Ref<BoxGachaItem>& cell : std::exchange(itemList, {})) PersistentPool::Instance()->Restore(cell->object);
}

void BoxGacha::Exit() {
  object->Hide();
  if (Root::Instance()->IsOnTutorial) GuideAfterExit();
}

}  // namespace kestrune
