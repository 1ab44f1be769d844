#include "harness/monkey/Ledger.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>

#include "game/rules/AssetChanges.h"
#include "game/rules/Dungeon.h"
#include "game/state/Assets.h"

namespace kestrune {

namespace {

using Keys = std::vector<std::string>;

struct Announcement {
  std::string asset;
  double amount;
  Contents contents;
};

std::string payments;

// Since the last check.
std::vector<Announcement>& Announcements() {
  static std::vector<Announcement> all;
  [[maybe_unused]] static const bool listens = (OnAssetChange.AddForever([](Item asset, double amount, Contents why) {
    all.push_back({std::string(NameOf(asset)), amount, why});
    if (amount < 0 && why != Contents::OPEN_BOX) payments += fmt::format("{} {} ", NameOf(asset), NameOf(why));
  }),
                                                true);
  return all;
}

// They pay for a fight or a visit, which leaves no trace in the state.
constexpr std::string_view Admissions[] = {
    "DungeonTicket1", "DungeonTicket2", "DungeonTicket3", "DungeonTicket4",     "DungeonTicket5",  "PVPTicket",
    "Dishes",         "LumberyTicket",  "FishingTicket",  "GuildDungeonTicket", "GuildBossTicket", "WorldBossTicket"};

bool IsAnyOf(std::string_view key, std::initializer_list<std::string_view> words) {
  return std::ranges::any_of(words, [key](std::string_view word) { return key.find(word) != key.npos; });
}
// Sources that need no mark in the state: fights and trips, which were paid before, and what only the server notes.
bool NeedsNoMark(Contents contents) {
  using enum Contents;
  constexpr Contents All[] = {GET_FIELD,         DROP_COIN,         KILL_EVENT,         GOLD_DUNGEON_REWARD,
                              DUNGEON_REWARD,    GUILD_BOSS_REWARD, WORLD_BOSS_REWARD,  GUILD_DUNGEON_REWARD,
                              PVP_REWARD,        PVP_BATTLE,        TOWER_BATTLE_CLEAR, LUMBERYARD_CLEAR_REWARD,
                              FARMING_DROP_ITEM, FISHING_DROP,      LINK_ACCOUNT,       GUILD_CREATE,
                              GUILD_MARK_CHANGE};
  return std::ranges::count(All, contents);
}
// Values that change by themselves.
bool IsMoving(std::string_view key) {
  constexpr std::string_view Keys[] = {"LastPlayTime", "KillCount", "DailyKillCount", "Exp", "Stat", "Assets"};
  return std::ranges::count(Keys, key);
}
// Keys that count payments for quests and events. HasEventDragon is none of them, but goods.
bool IsCounter(std::string_view key) {
  return key != "HasEventDragon" && IsAnyOf(key, {"Quest", "Fund", "Event", "Total"});
}
// A time at which tickets and stocks are set anew.
bool IsReset(std::string_view key) {
  return IsAnyOf(key, {"LastDate", "NextDungeonResetTime", "NextWeeklyResetTime"});
}

class Reader {
 public:
  void Read(const char* name, double amount) {
    balances[name] += amount;
    if (!(amount >= 0 && std::isfinite(amount)) && fault.empty())
      fault = fmt::format("Negative balance: {} is {}", name, amount);
  }
  void Read(const char* name, const Card& card) { Read(name, card.Exp); }
  template <class Key, class Value>
  void Read(const char* name, const std::map<Key, Value>& amounts) {
    for (const auto& entry : amounts) Read(name, entry.second);
  }
  void Read(const char* name, const std::vector<int>& amounts) {
    for (const int amount : amounts) Read(name, amount);
  }

  std::map<std::string, double> balances;
  std::string fault;
};

Reader ReadBalances(const UserData& state) {
  Reader reader;
#define ASSET(Grant, Name, Field, Type, Start) reader.Read(#Name, state.Field);
  ASSETS(ASSET)
#undef ASSET
#define READ(Field) reader.Read(#Field, state.Field)
  READ(Exp), READ(DragonExp), READ(EquipmentSalesGold), READ(FishingTicket), READ(CookTicket);
  READ(Dishes), READ(Ingredients), READ(DroppedItemList), READ(JewelDict), READ(DragonSwordRuneDict);
  READ(CoworkerDic), READ(HeroSkillDic), READ(DragonRelicDic);
  READ(OfflineAd), READ(BoxLevelUpAd), READ(FarmAd), READ(FarmStructureAd), READ(HeroTrainingAd);
  READ(DragonTrainingAd), READ(DragonSwordAd), READ(FishingAd), READ(LabAd), READ(DragonTripAd);
  READ(RuneAd1), READ(RuneAd2), READ(JewelAd1), READ(JewelAd2), READ(DungeonAds);
#undef READ
  return reader;
}

// The balances that have moved, with the amounts.
using Moves = std::map<std::string, double>;

std::string FindUnannounced(Moves moves, const std::vector<Announcement>& announcements) {
  for (const Announcement& change : announcements) moves[change.asset] -= change.amount;
  // These memberships bring a ticket for each dungeon without an announcement.
  const double memberships = moves["Membership1"] + moves["Membership2"];
  for (int dungeon = 1; dungeon <= Dungeon::Count && memberships > 0; ++dungeon)
    moves[fmt::format("DungeonTicket{}", dungeon)] -= memberships;
#define ASSET(Grant, Name, Field, Type, Start) #Name,
  for (const char* asset : {CURRENCIES(ASSET)})
#undef ASSET
    if (const double rest = moves[asset]; std::abs(rest) >= 1 && std::string_view(asset) != "Gold")
      return fmt::format("{} has moved by {} without an announcement", asset, rest);
  return {};
}

std::string FindUnexplained(const Moves& moves, const Keys& changes) {
  Keys paid, got;
  for (const auto& [balance, amount] : moves)
    if (!IsMoving(balance)) (amount < 0 ? paid : got).push_back(balance);
  const auto has = [&](auto explains) {
    return std::ranges::any_of(
        changes, [&](const std::string& key) { return !moves.contains(key) && !IsMoving(key) && explains(key); });
  };
  const bool isAdmission = std::ranges::any_of(paid, [](auto& asset) { return std::ranges::count(Admissions, asset); });
  if (!paid.empty() && got.empty() && !isAdmission && !has([](auto& key) { return !IsCounter(key); }))
    return fmt::format("{} paid for nothing", fmt::join(paid, ", "));
  // Keys that are numbers are the records of cards, jewels and runes: the goods themselves, and no mark.
  if (!got.empty() && paid.empty() && !has([](auto& key) { return !std::isdigit(static_cast<unsigned char>(key[0])); }))
    return fmt::format("{} got for nothing", fmt::join(got, ", "));
  return {};
}

}  // namespace

void Ledger::Open(UserData& state) {
  Announcements().clear();
  owner = &state;
  balances = ReadBalances(state).balances;
  moment.emplace(state);
}

std::string Ledger::TakePayments() {
  return std::exchange(payments, {});
}

std::string Ledger::Check(UserData* played) {
  if (!played) {
    owner = nullptr;
    return {};
  }
  UserData& state = *played;
  if (owner != played) Open(state);
  Reader now = ReadBalances(state);
  const std::vector<Announcement> announcements = std::exchange(Announcements(), {});
  const Balances before = std::exchange(balances, std::move(now.balances));
  if (!now.fault.empty()) moment.emplace(state);
  if (!now.fault.empty() || before == balances) return now.fault;

  Moves moves;
  for (const auto& [name, amount] : balances)
    if (const auto old = before.find(name); amount != (old == before.end() ? 0 : old->second))
      moves[name] = amount - (old == before.end() ? 0 : old->second);
  Moves deals = moves;
  for (const Announcement& change : announcements)
    if (NeedsNoMark(change.contents) && (deals[change.asset] -= change.amount) == 0) deals.erase(change.asset);
  // These, too, are picked up in the field.
  if (const auto found = deals.find("Ingredients"); found != deals.end() && found->second > 0) deals.erase(found);
  std::erase_if(deals, [](const auto& entry) { return IsMoving(entry.first) || entry.first == "DroppedItemList"; });
  if (deals.empty()) return {};

  const StateMoment former = *std::exchange(moment, StateMoment(state));
  const Keys changes = former.Changes(*moment);
  if (std::ranges::any_of(changes, IsReset)) return {};
  const std::string unannounced = FindUnannounced(moves, announcements);
  return unannounced.empty() ? FindUnexplained(deals, changes) : unannounced;
}

}  // namespace kestrune
