#include "balance/Gains.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroExpData.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// Includes the experience of the hero's earlier levels.
double AllExp() {
  const Root& root = *Root::Instance();
  double sum = root.UserData->Exp;
  for (const HeroExpData& row : root.GameData->TableDataDic<HeroExpData>())
    if (row.Level < root.UserData->PlayerLevel) sum += row.Exp;
  return sum;
}

std::map<Item, double> FoundOnTheField(const Ledger& ledger) {
  std::map<Item, double> found;
  for (const auto& [item, account] : ledger.Accounts())
    if (const auto field = account.in.find(Contents::GET_FIELD); field != account.in.end()) found[item] = field->second;
  return found;
}

template <class Amount>
Amount Before(const std::map<Item, Amount>& amounts, Item item) {
  const auto before = amounts.find(item);
  return before == amounts.end() ? 0 : before->second;
}

}  // namespace

Gains::Gains(const Ledger& ledger)
    : ledger(ledger),
      found(FoundOnTheField(ledger)),
      loot(Root::Instance()->UserData->DroppedItemList),
      kills(Root::Instance()->UserData->KillCount),
      exp(AllExp()) {}

void Gains::Repeat(double times) const {
  // At most a section's experience at once, because one call raises the hero by one level at most.
  constexpr std::int64_t Portion = 7500;
  Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  for (auto left = std::int64_t((AllExp() - exp) * times); left > 0; left -= Portion)
    root.HUD->UpdateExp(double(std::min(left, Portion)));
  // One by one, because each call pays for one milestone at most. The game pays for a limited number of them a day.
  for (auto left = std::int64_t(double(user.KillCount - kills) * times); left > 0; --left)
    root.HUD->UpdateDailyKillCount(1);
  for (const auto& [item, amount] : FoundOnTheField(ledger))
    root.AddRewardByID(item, int((amount - Before(found, item)) * times), Contents::GET_FIELD);
  for (const auto& [item, count] : std::map(user.DroppedItemList))
    root.AddDroppedItem(item, int((count - Before(loot, item)) * times));
}

}  // namespace kestrune
