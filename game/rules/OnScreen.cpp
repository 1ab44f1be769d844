#include "game/rules/OnScreen.h"

#include "game/app/Pending.h"

namespace kestrune {

void OnScreen::RefreshPass(Item) {
  PENDING();
}
void OnScreen::RefreshFund(Item) {
  PENDING();
}
void OnScreen::RefreshMemberships() {
  PENDING();
}
void OnScreen::RefreshAccelerateTickets() {
  PENDING();
}
void OnScreen::RefreshTownTickets() {
  PENDING();
}
void OnScreen::RefreshTownBoosts() {
  PENDING();
}
void OnScreen::RefreshDailyQuests() {
  PENDING();
}
void OnScreen::RefreshWeeklyQuests() {
  PENDING();
}
void OnScreen::RefreshRouletteQuests() {
  PENDING();
}
void OnScreen::RefreshNewMapQuests() {
  PENDING();
}
void OnScreen::RefreshSpendEvent() {
  PENDING();
}
void OnScreen::RefillDailyQuests() {
  PENDING();
}
void OnScreen::RefillRouletteQuests() {
  PENDING();
}
void OnScreen::RefillStores() {
  PENDING();
}
void OnScreen::RefreshPackages() {
  PENDING();
}

void OnScreen::Wear(std::string_view, Ref<Sprite>) {
  PENDING();
}
void OnScreen::WearDragonSword(int) {
  PENDING();
}

int OnScreen::WeeklyCostume() {
  PENDING();
  return -1;
}

void OnScreen::OpenDungeons() {
  PENDING();
}
void OnScreen::OpenWorldBoss() {
  PENDING();
}
void OnScreen::AnnounceContent(std::string_view, int) {
  PENDING();
}
void OnScreen::ShowRewards(const std::vector<ItemData>&) {
  PENDING();
}
void OnScreen::AfterRewards(Action action) {
  PENDING();
  action.Run();
}

}  // namespace kestrune
