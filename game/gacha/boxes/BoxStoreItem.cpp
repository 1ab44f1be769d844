#include "game/gacha/boxes/BoxStoreItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/gacha/boxes/BoxGacha.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(BoxStoreItem);

void BoxStoreItem::OnCreate() {
  OneBtn->OnClick.Add(this, [this] { Buy(BoxButton::First); });
  TenBtn->OnClick.Add(this, [this] { Buy(BoxButton::Second); });
  AdBtn->OnClick.Add(this, &BoxStoreItem::OfferAd);
}

void BoxStoreItem::Initialize(Ref<BoxGacha> resultWindow, int box) {
  window = resultWindow;
  idx = box;
  AdBtn->object->SetShown(idx != BoxKind::TopBox);
  UpdateBtns();
}

const BoxKind& BoxStoreItem::Kind() const {
  return window->Kind();
}

void BoxStoreItem::UpdateBtns() {
  ShowPrices();
  AdBtnText->SetText(FormatText("{0}/{1}", Kind().AdsLeft(idx), AdManager::AdsPerDay));
  OneButtonDot->SetShown(Kind().Offer(idx, BoxButton::First).IsAffordable());
  TenButtonDot->SetShown(idx != BoxKind::TopBox && Kind().Offer(idx, BoxButton::Second).IsAffordable());
}

void BoxStoreItem::Buy(BoxButton button) {
  if (!window->Pay(idx, button, true)) return;
  window->Init();
  window->Activate(idx, button);
}

void BoxStoreItem::OfferAd() {
  if (Kind().AdsLeft(idx) < 1) return Toast(Texts::NoMoreAds);
  if (!Kind().CheckCanOpen(idx)) return;
  ContentUI::Instance().ActivateAd(
      {this,
       [this] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, {this, [this] { OpenForAd(); }}); }});
}

void BoxStoreItem::OpenForAd() {
  // Another advertisement may have used up the day's limit in the meantime.
  if (Kind().AdsLeft(idx) < 1) return;
  Kind().UseAd(idx);
  window->SetEventProperties(idx, 1, FormatText("{0}{1}", Kind().GetTraits().AdLabel, idx + 1), Kind().AdsLeft(idx));
  window->Init();
  window->Activate(idx, BoxButton::First);
  UpdateBtns();
}

}  // namespace kestrune
