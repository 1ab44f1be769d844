#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/scene/Held.h"
#include "game/net/requests/PlayerRankData.h"

namespace kestrune {

// The player's own record is one of the rows where a list holds the player.
template <class Row>
using RankRows = std::vector<Held<Row>>;

// Fills the player's own record from the player's state, with the main deck.
void DescribeMe(PlayerRankData& me);
void DescribeMe(TowerRankData& me);
void DescribeMe(TeamRankData& me);
void DescribeMe(WorldBossRankData& me);

// Asks for the profiles of these players. They are read a few in each frame, and `done` follows the last.
void LoadProfiles(std::vector<int> accountIDs, std::function<void(const Profile&)> take,
                  std::function<void()> done = {});

// The server counts ranks from 0, the player from 1. The unranked keep their negative rank.
int ShownRank(int serverRank);

// The highest score first, equal ones by their rank. Ranks then count from 1; the unranked keep their negative rank.
template <class Row>
void SortAndNumber(RankRows<Row>& rows) {
  std::ranges::sort(rows, {}, [](const Held<Row>& row) { return std::pair(-row->Score, row->Rank); });
  for (int position = 0; const Held<Row>& row : rows) {
    ++position;
    if (row->Rank >= 0) row->Rank = position;
  }
}

template <class Row>
std::vector<int> AccountNumbers(const RankRows<Row>& rows) {
  std::vector<int> numbers;
  for (const Held<Row>& row : rows) numbers.push_back(row->AccountNumber());
  return numbers;
}

// What the lists that know the player by nickname have in common. Each load makes new records.
template <class Row>
class RankList {
 public:
  // Absent until the first load or SetMyInitialRank.
  const Held<Row>& MyRankData() const { return myRankData; }

  void SetMyInitialRank() {
    myRankData = Held<Row>::Make();
    DescribeMe(*myRankData);
  }

 protected:
  void BeginLoad(int myRank, std::int64_t myScore) {
    SetMyInitialRank();
    myRankData->Score = double(myScore);
    myRankData->Rank = myRank;
    unlistedRank = ShownRank(myRank);
    rows.clear();
  }
  // The player's own record takes the place of the server's row for the player.
  void ReadRows(const Json& entries, auto... options) {
    for (const Json& entry : entries.Items())
      if (const auto row = Held<Row>::Make(); row->Read(entry, options...))
        rows.push_back(IsMe(row) ? myRankData : row);
  }
  // Adds a player who belongs among the best and is missing, then sorts and numbers.
  void FinishLoad() {
    constexpr int lastListedRank = 49;
    const auto isMe = [this](const Held<Row>& row) { return IsMe(row); };
    if (std::ranges::none_of(rows, isMe) && myRankData->Score > 0 && myRankData->Rank <= lastListedRank) {
      if (!rows.empty()) rows.pop_back();
      rows.push_back(myRankData);
    }
    SortAndNumber(rows);
    const auto mine = std::ranges::find_if(rows, isMe);
    myRankData->Rank = mine == rows.end() ? unlistedRank : (*mine)->Rank;
  }
  void Load(const Json& entries, int myRank, std::int64_t myScore) {
    BeginLoad(myRank, myScore);
    ReadRows(entries);
    FinishLoad();
  }
  bool IsMe(const Held<Row>& row) const { return row->Nickname == myRankData->Nickname; }

  Held<Row> myRankData;
  // The player's rank when the list has no row for the player.
  int unlistedRank = -1;
  // The best first.
  RankRows<Row> rows;
};

}  // namespace kestrune
