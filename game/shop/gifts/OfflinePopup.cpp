/*
 * Turns the time since the last collection into rewards, shows them and pays them out. The saved
 * OfflineTime is the state behind it: the clock text, the reward list and the payment are computed
 * anew from it, so no gathered amount is stored. OnSecond redraws the window through DueAfter, and
 * AddOfflineReward asks DueAfter once more before it moves the start to now. RewardBtn pays once,
 * while AdRewardBtn pays double after an advertisement and then uses up one of OfflineAd.
 */
#include "game/shop/gifts/OfflinePopup.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/OfflineRewardData.h"
#include "game/hud/HUD.h"
#include "game/rules/ItemData.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TimeManager.h"
#include "game/shop/gifts/OfflineItems.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(OfflinePopup);

namespace {

constexpr int NothingDueText = 100120;

struct Payment {
  const ItemTableData* item;
  int amount;
};

// Never negative, although the clock may have been set back.
std::int64_t AwaySeconds() {
  const Root& root = *Root::Instance();
  const auto* first = root.GameData->GetTableDataByID<OfflineRewardData>(0);
  const std::int64_t away = root.TimeManager->NowTime - ToSeconds(root.UserData->OfflineTime);
  // MaxTime of row 0 caps the wait for all rows; without that row the cap is 0. With a cap of
  // 36000, a wait of 50000 counts as 36000 and one of -20 as 0.
  return std::max<std::int64_t>(std::min(away, first ? first->MaxTime : 0), 0);
}

float RateOf(const OfflineRewardData& row) {
  const UserData& user = *Root::Instance()->UserData;
  const float bonus = row.StageMOD * float(PlayerFacts::StageProgress(user));
  return bonus + float(row.Count);
}

// Only whole periods pay, and the started one is lost on collecting, because the count then
// restarts. With a RewardTime of 600, a rate of 2.5 and 1500 seconds away, 2 periods give 5.
std::vector<Payment> DueAfter(std::int64_t away) {
  const GameData& tables = *Root::Instance()->GameData;
  std::vector<Payment> due;
  for (const OfflineRewardData& row : tables.TableDataDic<OfflineRewardData>()) {
    const auto* item = tables.GetTableDataByID<ItemTableData>(row.ItemKey);
    // A row stays out until its first period is complete, so an empty result is what callers take
    // for "nothing due".
    if (!item || away < row.RewardTime) continue;
    // The test avoids a division by zero; a row without a period is listed with an amount of 0.
    const std::int64_t periods = row.RewardTime > 0 ? away / row.RewardTime : 0;
    due.push_back({item, ToInt(RateOf(row) * float(periods))});
  }
  return due;
}

void CountFromNow() {
  const Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->OfflineTime, std::to_string(root.TimeManager->NowTime),
                        UserData::DataType::Time);
}

}  // namespace

void OfflinePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  // A clock that was wrong may have left a moment years ahead, and nothing would be gathered until then.
  constexpr std::int64_t MostAhead = 86400;
  const std::int64_t since = ToSeconds(Root::Instance()->UserData->OfflineTime);
  // A start of 0 would make the wait as long as the clock's own value, and the window would offer
  // the full cap.
  if (since == 0 || since > Root::Instance()->TimeManager->NowTime + MostAhead) CountFromNow();
  Scroll->SetVerticalPosition(1);
  OnSecond();
  BindUIEventListener();
}

void OfflinePopup::BindButtons() {
  RewardBtn->OnClick.Add(this, [this] { AddOfflineReward(1); });
  AdRewardBtn->OnClick.Add(this, &OfflinePopup::OfferAd);
}

void OfflinePopup::OnSecond() {
  UpdateAdButton();
  UpdateTimer();
}

void OfflinePopup::UpdateAdButton() {
  const int left = Root::Instance()->UserData->OfflineAd;
  // Gray is only a look here: OfferAd still runs on a tap and answers with a message.
  SetButtonSprite(*AdRewardBtn, left < 1 ? GrayButton : BlueButton);
  RewardAdCount->SetText(FormatText("{0}/{1}", left, AdManager::AdsPerDay));
}

void OfflinePopup::UpdateTimer() {
  const std::int64_t away = AwaySeconds();
  // 3725 seconds read 01:02:05; the hours start again at 00 after 23.
  Time->SetText(FormatText("{0:D2}:{1:D2}:{2:D2}", away / 3600 % 24, away / 60 % 60, away % 60));
  InitOfflineReward(away);
  SetRepresentItems();
}

// Items matches the due payments one for one, and OfferAd relies on that when it takes an empty
// Items for nothing due.
void OfflinePopup::InitOfflineReward(std::int64_t away) {
  const std::vector<Payment> due = DueAfter(away);
  Items = ShowEntries<OfflineRewardItem>(*Scroll->Content->object, *RewardPrefab, due.size());
  for (std::size_t i = 0; i < due.size(); ++i) {
    Items[i]->SetReward(due[i].item->Icon, NumberText(due[i].amount));
    FrameAsItem(*Items[i]->Icon, due[i].item->ID);
    Root::Instance()->HUD->AddItemInfo(Items[i]->object, due[i].item->ID);
  }
  NoReward->SetShown(due.empty());
}

void OfflinePopup::SetRepresentItems() {
  const GameData& tables = *Root::Instance()->GameData;
  // The position of a slot is also its row ID in the table. A slot whose row or item is missing is
  // hidden, and rates are shown even for rewards that are not yet due.
  for (int id = 0; id < std::ssize(RepresentItems); ++id) {
    const auto* row = tables.GetTableDataByID<OfflineRewardData>(id);
    const auto* item = row ? tables.GetTableDataByID<ItemTableData>(row->ItemKey) : nullptr;
    RepresentItems[id]->object->SetShown(item != nullptr);
    if (item)
      RepresentItems[id]->SetInfo(item->Icon, FormatText("{0}/{1}m", ToInt(RateOf(*row)), row->RewardTime / 60));
  }
}

bool OfflinePopup::AddOfflineReward(int multiplier) {
  const std::vector<Payment> due = DueAfter(AwaySeconds());
  if (due.empty()) {
    Toast(NothingDueText);
    return false;
  }
  // Restarting the count before the grant keeps the same wait from being paid twice. The payments
  // must be worked out earlier, since from here on the time away is 0.
  CountFromNow();
  std::vector<ItemData> rewards;
  // The amount is widened before the multiplication, because 1500000000 doubled no longer fits an
  // int.
  for (const auto& [item, amount] : due)
    Root::Instance()->SetRewardItemDatas(int(item->ItemType), ToInt(std::int64_t(amount) * multiplier), rewards,
                                         Contents::OFFLINE);
  // Nothing is left to collect here.
  ShowRewards(rewards, {this, [this] { Close(); }});
  UpdateTimer();
  return true;
}

void OfflinePopup::OfferAd() {
  if (Items.empty()) return Toast(NothingDueText);
  if (Root::Instance()->UserData->OfflineAd < 1) return Toast(Texts::NoMoreAds);
  const Action payTwice(this, [this] {
    // The advertisement may have come late, when the player had already taken the reward without it.
    if (!AddOfflineReward(2)) return;
    // The count goes down only after a payment, so an advertisement that ends with nothing due
    // costs the player none.
    int& left = Root::Instance()->UserData->OfflineAd;
    SaveManager::SetEncrypted(left, left - 1, UserData::DataType::AD);
    UpdateAdButton();
  });
  contentUI->ActivateAd([payTwice] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, payTwice); });
}

// Also runs from the callback given to ShowRewards, so collecting ends in the same steps as
// closing by hand.
void OfflinePopup::Close() {
  contentUI->DeactivateOfflinePopup();
  Root::Instance()->HUD->CheckNotiReward();
  OnCloseAction.Run();
}

}  // namespace kestrune
