#pragma once

#include <string>
#include <vector>

#include "game/rules/Contents.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// The rules of one of the three memberships or of the ad-free pass, by its index in the window.
class Membership {
 public:
  static constexpr int Count = 4;

  explicit Membership(int index) : index(index) {}

  int Asset() const;
  bool IsOwned() const;
  bool HasDailyReward() const;
  int DailyRuby() const;
  // Whether it is in effect, or for how many more days.
  std::string StatusText() const;
  // Adds today's rubies to the list, if they are due. `first` is the source of index 0; the others follow it.
  void ClaimDaily(Contents first, std::vector<ItemData>& rewards) const;

 private:
  int index;
};

}  // namespace kestrune
