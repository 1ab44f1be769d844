#include "balance/Ledger.h"

#include <algorithm>
#include <vector>

#include "balance/Short.h"
#include "game/rules/AssetChanges.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr Item Currencies[] = {
#define ASSET(Grant, Name, Field, Type, Start) Item::Name,
    CURRENCIES(ASSET)
#undef ASSET
};

// The sum, and its parts from the largest down.
std::string Describe(const std::map<Contents, double>& flows) {
  std::vector<std::pair<Contents, double>> sorted(flows.begin(), flows.end());
  std::ranges::sort(sorted, std::greater(), &std::pair<Contents, double>::second);
  double sum = 0;
  std::string parts;
  for (const auto& [source, amount] : sorted) {
    sum += amount;
    parts += fmt::format(" {} {}", NameOf(source), Short(amount));
  }
  return fmt::format("{:>5} {}", Short(sum), parts);
}

}  // namespace

double Ledger::Account::Spent() const {
  double sum = 0;
  for (const auto& [source, amount] : out) sum += amount;
  return sum;
}

Ledger::Ledger() {
  OnAssetChange.AddForever([this](Item item, double amount, Contents source) { Book(item, amount, source); });
}

Ledger::~Ledger() {
  OnAssetChange.Clear();
}

void Ledger::Open(const UserData& user) {
  for (const Item item : Currencies) accounts[item] = {.in{}, .out{}, .balance = double(user.GetAsset(item))};
}

void Ledger::Reconcile(const UserData& user) {
  for (const auto& [item, account] : accounts) {
    const double difference = double(user.GetAsset(item)) - account.balance;
    // Gold has fractions, which GetAsset leaves out.
    if (std::abs(difference) >= 1) Book(item, difference, difference > 0 ? Contents::REFRESH_DAILY : Contents::NONE);
  }
}

void Ledger::Book(Item item, double amount, Contents source) {
  const auto found = accounts.find(item);
  if (found == accounts.end() || amount == 0) return;
  Account& account = found->second;
  account.balance += amount;
  (amount > 0 ? account.in : account.out)[source] += std::abs(amount);
}

void Ledger::Print() const {
  for (const auto& [item, account] : accounts)
    fmt::print("{}, {} left\n  in  {}\n  out {}\n", NameOf(item), Short(account.balance), Describe(account.in),
               Describe(account.out));
}

}  // namespace kestrune
