#include "game/rules/OnScreen.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/hud/HUD.h"
#include "game/quests/ConsumeEventPopup.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/shop/MembershipPopup.h"
#include "game/shop/StorePopup.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"

namespace kestrune {

namespace {

ContentUI& Windows() {
  return *Root::Instance()->HUD->ContentUI;
}

}  // namespace

void OnScreen::RefreshPass(Item) {
  PENDING();
}
void OnScreen::RefreshFund(Item) {
  PENDING();
}
void OnScreen::RefreshMemberships() {
  const auto window = Windows().MembershipPopup;
  if (!IsOpen(window)) return;
  window->CheckMembershipStatus();
  window->CheckMemberShipRewardDot();
  // The button of its information popup.
  PENDING();
}
void OnScreen::RefreshAccelerateTickets() {
  if (const auto window = Windows().AcceleratePopup; IsOpen(window)) window->UpdateCount();
  if (const auto window = Windows().HeroPopup) window->CheckCharacterNotice();
}
void OnScreen::RefreshTownTickets() {
  PENDING();
}
void OnScreen::RefreshTownBoosts() {
  PENDING();
}
void OnScreen::RefreshDailyQuests() {
  if (const auto window = Windows().DailyQuestPopup; IsOpen(window)) window->CheckAllProgress();
}
void OnScreen::RefreshWeeklyQuests() {
  if (const auto window = Windows().WeeklyQuestPopup; IsOpen(window)) window->CheckAllProgress();
}
void OnScreen::RefreshRouletteQuests() {
  PENDING();
}
void OnScreen::RefreshNewMapQuests() {
  if (const auto window = Windows().NewMapQuestPopup; IsOpen(window)) window->CheckAllProgress();
}
void OnScreen::RefreshSpendEvent() {
  if (const auto window = Windows().ConsumeEventPopup; IsOpen(window)) window->CheckAllProgress();
}
void OnScreen::RefillDailyQuests() {
  if (const auto window = Windows().DailyQuestPopup; IsOpen(window)) window->Initialize(&Windows());
}
void OnScreen::RefillRouletteQuests() {
  PENDING();
}
void OnScreen::RefillStores() {
  if (const auto window = Windows().StorePopup; IsOpen(window)) window->InitializeStoreItems();
  if (const auto window = Windows().GuildStorePopup; IsOpen(window)) window->InitializeStoreItems();
  // The shop of the arena.
  PENDING();
}
void OnScreen::RefreshPackages() {
  PENDING();
}

void OnScreen::Wear(std::string_view slot, Ref<Sprite> sprite) {
  if (const auto window = Windows().HeroPopup) window->UpdateSkeletonAnim(sprite, slot, slot);
  // The hero in the battle and in the town.
  PENDING();
}
void OnScreen::WearDragonSword(int) {
  PENDING();
}

int OnScreen::WeeklyCostume() {
  const auto window = Windows().WeeklyQuestPopup;
  return window ? window->CustomRewardID : -1;
}

void OnScreen::OpenDungeons() {
  if (!Windows().DungeonListPopup) return;
  Windows().object->Show();
  Windows().ActivateDungeon({}, true);
}
void OnScreen::OpenWorldBoss() {
  Root::Instance()->HUD->WorldBossButton->Press();
}
void OnScreen::AnnounceContent(std::string_view icon, int text) {
  const Root& root = *Root::Instance();
  root.HUD->ActivateContentAlert(std::string(icon), Localized(text));
}
void OnScreen::ShowRewards(const std::vector<ItemData>& rewards) {
  RewardWindow& window = *Root::Instance()->HUD->RewardWindow;
  window.object->Show();
  window.InitializeItemList(rewards);
}
void OnScreen::AfterRewards(Action action) {
  Root::Instance()->HUD->RewardWindow->RunAfterClose(std::move(action));
}

}  // namespace kestrune
