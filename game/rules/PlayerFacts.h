#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>
#include <type_traits>

#include "game/state/UserData.h"

namespace kestrune {

// What the locks and dots of the main screen ask of the player's state.
namespace PlayerFacts {

inline int StageProgress(const UserData& user) {
  return user.CurrentStage * 10 + user.CurrentSection;
}

// A defeat takes the hero back some sections, but closes nothing that has opened on the way.
inline int FurthestProgress(const UserData& user) {
  return std::max(user.MaxStage, StageProgress(user));
}

// One of these contents has opened and was not visited yet.
inline bool IsNew(const UserData& user, std::initializer_list<std::string_view> contents) {
  return std::ranges::any_of(contents, [&](std::string_view content) {
    const auto flag = user.ContNewDic.find(content);
    return flag != user.ContNewDic.end() && flag->second;
  });
}

inline bool IsGuest(const UserData& user) {
  return user.GetAccountInfo(UserData::AccountInfoType::LoginType) == "guest";
}

// A guest is reminded of it after his first stage.
inline bool ShouldLinkAccount(const UserData& user) {
  return IsGuest(user) && StageProgress(user) >= 10;
}

// Whether the shop has a draw that is free, or that the player can pay. The top jewel box is not counted.
inline bool CanDrawJewel(const UserData& user) {
  return user.JewelFree < 1 || user.JewelKey1 > 0 || user.JewelKey2 > 0;
}
inline bool CanDrawRune(const UserData& user) {
  constexpr int Tears = 100;
  return user.RuneFree < 1 || user.DragonTear >= Tears;
}

// Some owned card is not in the deck. A map of counts keeps its key when the last copy has gone.
template <class Cards>
bool HasSpare(const Cards& owned, const std::vector<int>& deck) {
  return std::ranges::any_of(owned, [&](const auto& card) {
    if constexpr (std::is_same_v<typename Cards::mapped_type, int>)
      if (card.second < 1) return false;
    return std::ranges::find(deck, card.first) == deck.end();
  });
}

}  // namespace PlayerFacts

}  // namespace kestrune
