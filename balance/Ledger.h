#pragma once

#include <map>

#include "game/data/Item.h"
#include "game/rules/Contents.h"

namespace kestrune {

class UserData;

// What came in and went out of each currency, by source.
class Ledger {
 public:
  struct Account {
    std::map<Contents, double> in, out;
    double balance = 0;

    double Spent() const;
  };

  Ledger();
  Ledger(const Ledger&) = delete;
  Ledger& operator=(const Ledger&) = delete;
  ~Ledger();

  // The balances that the books begin with.
  void Open(const UserData& user);
  // Books what has changed without a grant: tickets are refilled that way.
  void Reconcile(const UserData& user);

  const std::map<Item, Account>& Accounts() const { return accounts; }
  void Print() const;

 private:
  void Book(Item item, double amount, Contents source);

  std::map<Item, Account> accounts;
};

}  // namespace kestrune
