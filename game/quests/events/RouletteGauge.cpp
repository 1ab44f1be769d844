#include "game/quests/events/RouletteGauge.h"

#include <algorithm>
#include <utility>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/RequiredRow.h"
#include "game/data/RewardKey.h"
#include "game/data/records/RouletteGaugeData.h"
#include "game/hud/HUD.h"
#include "game/quests/events/EventWidgets.h"
#include "game/quests/lists/QuestEntry.h"
#include "game/rules/EventPrizes.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardPicture.h"

namespace kestrune {

REGISTER(RouletteGauge);

namespace {

UserData& User() {
  return *Root::Instance()->UserData;
}

const RouletteGaugeData& Reward(int idx) {
  return RequiredRow<RouletteGaugeData>(idx);
}

// PrizeFor gives coins in place of a dragon that the player owns. One that was claimed here is still shown as a dragon.
std::pair<int, int> KeyAndCount(int idx) {
  const std::pair reward(Reward(idx).ItemKey, Reward(idx).Count);
  return User().RouletteRewardGet.at(idx) ? reward : PrizeFor(reward.first, reward.second);
}

bool IsReady(int idx) {
  return !User().RouletteRewardGet.at(idx) && User().RoulettePlayCount >= Reward(idx).Destination;
}

void MarkTaken(int idx) {
  SaveManager::SetListIdx(User().RouletteRewardGet, idx, true, UserData::DataType::RouletteQuest);
}

}  // namespace

void RouletteGauge::OnCreate() {
  for (int i = 0; i <= LastReward(); ++i) GaugeRewardBtn[i]->OnClick.Add(this, [this, i] { PressReward(i); });
}

void RouletteGauge::UpdateGaugeReward() {
  for (int i = 0; i <= LastReward(); ++i) {
    const auto [key, count] = KeyAndCount(i);
    GaugeRewardIcon.at(i)->Sprite = RewardPicture::Of(key).Icon;
    RewardCounts.at(i)->SetText(NumberText(count));
    Thresholds.at(i)->SetText(NumberText(Reward(i).Destination));
  }
}

void RouletteGauge::SetRouletteProgress() {
  const float first = Reward(0).Destination, last = Reward(LastReward()).Destination;
  PlayCount->SetText(NumberText(User().RoulettePlayCount));
  RoulleteGauge->Fill = std::clamp((float(User().RoulettePlayCount) - first) / std::max(last - first, 1.f), 0.f, 1.f);
}

void RouletteGauge::CheckHasGetGaugeReward() {
  for (int i = 0; i <= LastReward(); ++i) {
    HasGetReward.at(i)->SetShown(User().RouletteRewardGet.at(i));
    GetRewardNotice.at(i)->SetShown(IsReady(i));
    GetRewardItemInfo.at(i)->SetShown(!IsReady(i));
  }
}

void RouletteGauge::PressReward(int idx) {
  HUD& hud = *Root::Instance()->HUD;
  if (!IsReady(idx)) return ShowItemInfo(KeyAndCount(idx).first);
  if (idx == LastReward())
    AddRouletteGaugeReward(idx);
  else
    GetAllGaugeRewardItem();
  CheckHasGetGaugeReward();
  hud.CheckRouletteNotice();
}

void RouletteGauge::GetAllGaugeRewardItem() {
  RewardSum sum;
  for (int i = 0; i < LastReward(); ++i)
    if (IsReady(i)) {
      AddItemReward(sum, Reward(i).ItemKey, Reward(i).Count);
      MarkTaken(i);
    }
  ShowRewards(sum.Grant(Contents::ROULETTE_GET_ALL_GAUGE_REWARD));
  Root::Instance()->SaveManger->Save();
}

void RouletteGauge::AddRouletteGaugeReward(int idx) {
  const auto [key, count] = KeyAndCount(idx);
  MarkTaken(idx);
  Root::Instance()->AddRewardByItemKey(key, count, Contents::ROULETTE_GAUGE_REWARD);
  if (RewardKey(key).kind == RewardKind::Dragon) AnnouncePrize(key);
}

}  // namespace kestrune
