#include "game/quests/events/ConsumeEventPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ConsumeLegendShopData.h"
#include "game/hud/Notices.h"
#include "game/net/RemoteData.h"
#include "game/quests/events/ConsumeEventRankPopup.h"
#include "game/quests/events/ConsumeEventRewardPopup.h"
#include "game/quests/events/ConsumeEventSteps.h"
#include "game/quests/events/ConsumeLegendShopItem.h"
#include "game/quests/events/EventWidgets.h"
#include "game/quests/lists/QuestList.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/TimeManager.h"
#include "game/shop/PackageItem.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ConsumeEventPopup);

namespace {

// The store's package type for events of kind 0; those of the other kinds follow.
constexpr int FirstPackageType = 101;
constexpr int LastKind = 2;

UserData& User() {
  return *Root::Instance()->UserData;
}

RemoteData& Remote() {
  return *Root::Instance()->RemoteData;
}

// A kind that this game does not know looks like the first.
int Kind() {
  const int kind = Remote().ConsumeEvent();
  return kind >= 0 && kind <= LastKind ? kind : 0;
}

}  // namespace

void ConsumeEventPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BindUIEventListener();
  if (std::exchange(shownEndDate, User().EndDate) != User().EndDate) RankPopup->ShouldUpdateRank = true;
  ShowPage(MainPage);
  Anim->Set(FormatText("idle_{0}", Kind() + 1), true);
  CheckDailyFreeRuby();
  CheckRankDailyFreeRuby();
  ChangeEventCoin(User().EventCoin);
  ActivateCategory(QuestTab);
  const auto& event = Remote().CurrentConsumeEvent;
  Timer->object->SetShown(event.has_value());
  if (event) Timer->Run(TimeManager::ConvertKoreanDateToUnix(event->EndTime) - EventRollovers::ClosedBeforeEnd);
}

void ConsumeEventPopup::BindButtons() {
  RubyButton->OnClick.Add(this, &ConsumeEventPopup::TakeRubies);
  RankButton->OnClick.Add(this, &ConsumeEventPopup::ActivateRank);
  for (int i = 0; i < std::ssize(CategoryBtn); ++i)
    CategoryBtn[i]->OnClick.Add(this, [this, i] { ActivateCategory(i); });
  Root::Instance()->OnChangeEventCoin.Add(this, &ConsumeEventPopup::ChangeEventCoin);
  for (const auto check : {&ConsumeEventPopup::CheckDailyFreeRuby, &ConsumeEventPopup::CheckRankDailyFreeRuby})
    Root::Instance()->TimeManager->OnChangeDay.Add(this, check);
}

void ConsumeEventPopup::OnFrame() {
  if (contentUI && shownEndDate != User().EndDate) Initialize(contentUI);
}

void ConsumeEventPopup::ShowPage(Page page) {
  for (int i = 0; i < std::ssize(Popup); ++i) Popup[i]->SetShown(i == page);
}

void ConsumeEventPopup::ActivateRank() {
  ShowPage(RankPage);
  RankPopup->Initialize(this);
}

void ConsumeEventPopup::ActivateRankRewardPopup() {
  ShowPage(RewardPage);
  RewardPopup->Initialize(this);
}

void ConsumeEventPopup::ActivateCategory(int idx) {
  for (int i = 0; i < std::ssize(Category); ++i) {
    SetButtonSprite(*CategoryBtn.at(i), i == idx ? "ui_cha_stat_btn" : "ui_cha_stat_btn_bg");
    Category[i]->SetShown(i == idx);
  }
  if (idx == QuestTab) Steps->SetEventStep(User().EventStep);
  if (idx == PackageTab) InitPackItems();
  if (idx == LegendTab) InitLegendShopItem();
}

void ConsumeEventPopup::CheckAllProgress() {
  Steps->Items->CheckAllProgress();
}

std::vector<const IAPData*> ConsumeEventPopup::Packages() {
  const auto own = PackageItem::RowsOfType(FirstPackageType + Kind());
  return own.empty() ? PackageItem::RowsOfType(FirstPackageType) : own;
}

void ConsumeEventPopup::InitPackItems() {
  PackageItem::List(*PackShopScroll->Content->object, *PackageItemTemplate, Packages());
}

void ConsumeEventPopup::InitLegendShopItem() {
  const auto goods = Root::Instance()->GameData->TableDataDic<ConsumeLegendShopData>();
  LegendItemList =
      ShowEntries<ConsumeLegendShopItem>(*LegendShopScroll->Content->object, *LegendItemTemplate, goods.size());
  for (int i = 0; const ConsumeLegendShopData& row : goods) LegendItemList[i++]->Initiailize(row);
}

void ConsumeEventPopup::ChangeEventCoin(int coin) {
  EventCoin->SetText(NumberText(coin));
  for (const Ref<ConsumeLegendShopItem>& item : LegendItemList) item->ChangeCoin(coin);
}

void ConsumeEventPopup::CheckDailyFreeRuby() {
  OfferFreeRubies(*RubyButton, User().ConsumeFree);
}

void ConsumeEventPopup::CheckRankDailyFreeRuby() {
  RankDot->SetShown(User().ConsumeRankFree < 1);
}

void ConsumeEventPopup::TakeRubies() {
  ClaimFreeRubies(User().ConsumeFree, Contents::CONSUME_RUBY);
  CheckDailyFreeRuby();
  CheckNotices({Notice::ConsumeEventQuest});
}

void ConsumeEventPopup::Close() {
  contentUI->DeactivateConsumeEvent();
}

}  // namespace kestrune
