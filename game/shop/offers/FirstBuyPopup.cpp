/*
 * Presents one of three kinds of offer in a single window and sells it through the store. After
 * Initialize, one of the InitWith methods picks the kind and product and passes them to Fill,
 * which sets the content and data that the other methods read. OnSecond then keeps the gift button
 * and the companion's timer current. A purchase or a claimed gift also refreshes the buttons in
 * other windows that lead here. Initialize must come first, since Fill already uses contentUI.
 */
#include "game/shop/offers/FirstBuyPopup.h"

#include "engine/base/Log.h"
#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/IAPData.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/Notices.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/shop/offers/OfferInfoPopup.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(FirstBuyPopup);

namespace {

constexpr int CharacterTitleText = 96548, FirstDragonTitleText = 96549, SlotTitleText = 96567;
// The offer for the player's dragon n is the product 54 + n, and sells the dragon 5 + n.
constexpr int FirstDragonProduct = 54, FirstOfferedDragon = 5;
// Indexed by Kind, so the order must stay that of the enum: Character, Dragon, SlotUpgrade.
constexpr Vec2 GiftPositions[] = {{-240, 220}, {-240, 320}, {220, 280}};

}  // namespace

void FirstBuyPopup::Initialize(Ref<ContentUI> container) {
  contentUI = container;
  InfoPopup->object->Hide();
  BindUIEventListener();
}

void FirstBuyPopup::BindButtons() {
  BuyBtn->OnClick.Add(this, &FirstBuyPopup::Buy);
  RubyButton->OnClick.Add(this, &FirstBuyPopup::ClaimDailyFree);
  InfoBtn->OnClick.Add(this, [this] { InfoPopup->ActivateCoworkerInfo(); });
  CurrDragonInfoBtn->OnClick.Add(this, [this] { ShowDragonInfo(false); });
  UpgradeDragonInfoBtn->OnClick.Add(this, [this] { ShowDragonInfo(true); });
}

void FirstBuyPopup::InitWithCharacter(int productID) {
  Fill(Character, productID, 0, CharacterTitleText);
}

// Product 55 gives dragon 1: the valuation at index 2, the title 96550, the second entry of
// DragonInfoUIList, and the figures of dragon 1 beside dragon 6. Valuation 0 belongs to the
// companion and 4 to the slots, which leaves 1 to 3 for the dragons.
void FirstBuyPopup::InitWithDragon(int productID) {
  const int dragon = productID - FirstDragonProduct;
  Fill(Dragon, productID, 1 + dragon, FirstDragonTitleText + dragon);
  for (int i = 0; i < std::ssize(DragonInfoUIList); ++i) DragonInfoUIList[i]->SetShown(i == dragon);
  OfferInfoPopup::ShowDragon(*PrevDragonAnim, dragon);
  OfferInfoPopup::ShowDragon(*DragonAnim, FirstOfferedDragon + dragon);
}

void FirstBuyPopup::InitWithSlotUpgrade(int productID) {
  Fill(SlotUpgrade, productID, 4, SlotTitleText);
}

// The kind is set first because the gift counter and the timer both depend on it. The row may be
// null for an unknown product; the reward cells, the dragon details and the purchase each check
// for that. OnSecond comes last, as it closes the window at once if the companion's time is
// already up.
void FirstBuyPopup::Fill(Kind kind, int productID, int valuation, int title) {
  const Root& root = *Root::Instance();
  content = kind;
  for (int i = 0; i < std::ssize(Contents); ++i) Contents[i]->SetShown(i == kind);
  data = root.GameData->GetTableDataByID<IAPData>(productID);
  Price->SetText(root.InApp->PriceTextOf(productID));
  Valuation->SetText(Localized(ValuationKey.at(valuation)));
  Title->SetText(Localized(title));
  RubyButton->object->GetRect()->SetAnchoredPosition(GiftPositions[kind]);
  InitRewardItem();
  CheckOfferButtons();
  OnSecond();
}

void FirstBuyPopup::InitRewardItem() {
  const int count = data ? data->ItemList.size() : 0;
  if (count > std::ssize(PackRewardItems))
    Log::Error("PackRewardItems count is not enough. Required: {}, Available: {}.", count, PackRewardItems.size());
  // Cells are laid out beforehand and reused, so those beyond the product's rewards are hidden.
  // Rewards beyond the number of cells are logged above and not shown. The key is captured by
  // value because the click comes long after this loop has ended.
  for (int i = 0; i < std::ssize(PackRewardItems); ++i) {
    PackRewardItems[i]->object->SetShown(i < count);
    if (i >= count) continue;
    const int key = data->ItemList[i];
    PackRewardItems[i]->InitWithReward(key, data->ItemListCountVal[i], [this, key] {
      if (RewardKey(key).kind == RewardKind::Dragon) return ShowDragonInfo(true);
      InfoPopup->ActivateCoworkerInfo();
    });
  }
}

// For product 55 this opens dragon 1 when the present one is asked for, and dragon 6 with its
// bonus when the offered one is.
void FirstBuyPopup::ShowDragonInfo(bool offered) {
  if (data) InfoPopup->ActivateDragonInfo(data->ID - FirstDragonProduct + (offered ? FirstOfferedDragon : 0), offered);
}

void FirstBuyPopup::OnSecond() {
  CheckDailyFree();
  UpdateTimer();
}

// Only the companion's offer runs out. With 93784 seconds left the label reads 01:02:03:04, for
// days, hours, minutes and seconds. An expired offer is closed through contentUI and not through
// Close, so OnCloseAction does not run.
void FirstBuyPopup::UpdateTimer() {
  Timer->object->SetShown(content == Character);
  if (content != Character) return;
  const Root& root = *Root::Instance();
  const std::int64_t left = ToSeconds(root.UserData->Time_FirstBuyChar) - root.TimeManager->NowTime;
  if (left <= 0) return contentUI->DeactivateFirstBuyPopup();
  Timer->SetText(FormatText("{0:D2}:{1:D2}:{2:D2}:{3:D2}", left / 86400, left / 3600 % 24, left / 60 % 60, left % 60));
}

// Returns a reference into the user data, not a copy, because ClaimFreeRubies raises the counter
// through it. Each kind has its own counter, so a gift taken from one offer leaves the others
// available.
int& FirstBuyPopup::DailyClaims() const {
  UserData& user = *Root::Instance()->UserData;
  return content == Character ? user.FirstCharFree : content == Dragon ? user.FirstDragonFree : user.FirstSlotFree;
}

void FirstBuyPopup::CheckDailyFree() {
  RubyButton->object->SetShown(DailyClaims() < 1);
}

// The buttons in other windows that lead here.
void FirstBuyPopup::CheckOfferButtons() {
  // Windows that are not open are left alone. The slot window is reached through the hero window,
  // so it is looked at only while that one is open.
  if (IsOpen(contentUI->DragonPopup)) contentUI->DragonPopup->DragonInfo->CheckFirstBuyBtn();
  if (!IsOpen(contentUI->HeroPopup)) return;
  if (const auto slot = contentUI->HeroPopup->EquipmentFrame->SlotInfoPopup; IsOpen(slot)) slot->CheckFirstBuyBtn();
}

// The claim comes first, since the notices, the gift button and the buttons elsewhere are
// refreshed from the counter it raises.
void FirstBuyPopup::ClaimDailyFree() {
  ClaimFreeRubies(DailyClaims(), kestrune::Contents::FIRST_BUY_RUBY);
  CheckNotices({Notice::FirstBuyChar});
  CheckDailyFree();
  CheckOfferButtons();
}

void FirstBuyPopup::Buy() {
  if (!data) return;
  // A LimitCount of 0 means no limit. With a limit of 1, a product bought once ends here with a
  // message and no order is placed.
  if (data->LimitCount > 0 && InAppPurchase::BoughtCount(data->ID) >= data->LimitCount)
    return Toast(Texts::LimitReached);
  // The store answers later, when the player may have left the window. It is therefore closed only
  // if still shown, while the buttons in other windows are refreshed either way.
  Root::Instance()->InApp->Order(*data, Action(this, [this] {
    if (object->IsShown()) contentUI->DeactivateFirstBuyPopup();
    CheckOfferButtons();
  }));
}

// The window is deactivated before the action runs, so whatever the action opens does not find
// this one still in front.
void FirstBuyPopup::Close() {
  contentUI->DeactivateFirstBuyPopup();
  OnCloseAction.Run();
}

}  // namespace kestrune
