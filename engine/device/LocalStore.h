#pragma once

#include <string>
#include <vector>

#include "engine/device/Store.h"

namespace kestrune {

// A store for machines that have none. It shows a sheet in the place of a payment, keeps what was "paid" in a file
// until the program confirms it, and tells the game's server before it tells the program.
class LocalStore : public Store {
 public:
  // The address gets {"purchase_token": record} for each payment, perhaps more than once.
  explicit LocalStore(std::string noticeAddress);

  Task<std::vector<StoreProduct>> Start(std::vector<StoreProduct> products) override;
  void Buy(std::string product, std::string record) override;
  void Confirm(const StorePurchase& purchase) override;
  Task<> Restore() override;

  const std::vector<StorePurchase>& Pending() const { return pending; }

 private:
  void Pay(const std::string& product, const std::string& record);
  void Deliver(const StorePurchase& purchase);
  void Fail(const std::string& product, const std::string& reason);
  bool Save() const;

  const std::string noticeAddress;
  std::vector<StoreProduct> catalogue;
  std::vector<StorePurchase> pending;
};

}  // namespace kestrune
