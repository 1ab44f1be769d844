/*
 * Shows the reward tiers of the current spending event, its countdown and a daily gift. Initialize
 * builds the window from the remote event, and InitRewardItems gives each matching table row a
 * card that handles its own claim. The cards stay in RewardItems, so that CheckProgress can
 * refresh them after a purchase without building them again. The gift button is checked anew every
 * second, so it returns once its counter has been reset.
 */
#include "game/shop/offers/TotalSpendPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/hud/Notices.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/shop/offers/TotalSpendRewardItem.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TotalSpendPopup);

namespace {

// Looked up anew each time, because the next event may begin while the window is open.
std::int64_t EventEnd() {
  const auto& event = Root::Instance()->RemoteData->CurrentTotalSpendEvent;
  return event ? TimeManager::ConvertKoreanDateToUnix(event->EndTime) : 0;
}

}  // namespace

void TotalSpendPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  InfoPopup->Hide();
  BindUIEventListener();
  CheckDailyFree();
  InitRewardItems();
  Scroll->SetVerticalPosition(1);
  // An end of 0 means that there is no event, and the timer is then hidden. The countdown is
  // handed the function itself and not its result, which lets it follow a change of event.
  Timer->object->SetShown(EventEnd() > 0);
  Timer->Run(EventEnd);
}

void TotalSpendPopup::BindButtons() {
  InfoButton->OnClick.Add(this, [this] { InfoPopup->Show(); });
  InfoCloseBtn->OnClick.Add(this, [this] { InfoPopup->Hide(); });
  RubyButton->OnClick.Add(this, &TotalSpendPopup::ClaimDailyFree);
}

void TotalSpendPopup::CheckDailyFree() {
  RubyButton->object->SetShown(Root::Instance()->UserData->TotalSpendFree < 1);
}

// The counter must be raised before the button and the notice are checked, because both checks
// come after the claim to reflect it.
void TotalSpendPopup::ClaimDailyFree() {
  ClaimFreeRubies(Root::Instance()->UserData->TotalSpendFree, Contents::TOTAL_SPEND_RUBY);
  CheckDailyFree();
  CheckNotices({Notice::TotalSpend});
}

void TotalSpendPopup::InitRewardItems() {
  const Root& root = *Root::Instance();
  const auto& event = root.RemoteData->CurrentTotalSpendEvent;
  std::vector<const TotalSpendRewardData*> tiers;
  // Rows of other event types are passed over, and without an event no row is taken, which leaves
  // the list empty. The pointers refer to rows of the table and not to copies, and each card keeps
  // its own.
  for (const TotalSpendRewardData& row : root.GameData->TableDataDic<TotalSpendRewardData>())
    if (event && row.EventType == event->Type) tiers.push_back(&row);
  RewardItems = ShowEntries<TotalSpendRewardItem>(*Scroll->Content->object, *RewardItemPrefab, tiers.size());
  for (std::size_t i = 0; i < tiers.size(); ++i) RewardItems[i]->Initialize(this, *tiers[i]);
}

// The spending text and gauge are brought up to date along with the buttons, since one purchase
// can change both. Thresholds and reward cells stay as they were built.
void TotalSpendPopup::CheckProgress() {
  for (const Ref<TotalSpendRewardItem>& item : RewardItems) {
    item->UpdateSpendExp();
    item->CheckCanGetReward();
  }
}

// The back button closes the information panel first if it is open, and the window only on the
// next press.
void TotalSpendPopup::OnBackButtonPressed() {
  (InfoPopup->IsShown() ? InfoCloseBtn : CloseBtn)->Press();
}

void TotalSpendPopup::Close() {
  contentUI->DeactivateTotalSpend();
}

}  // namespace kestrune
