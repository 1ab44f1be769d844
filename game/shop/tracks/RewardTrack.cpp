/*
 * Describes each pass and fund as one entry of pointers to members, and answers the same questions
 * for all of them. Of finds the entry by its asset; the other methods apply its pointers to the
 * current UserData, so no player state is cached here. ClaimAll walks the open steps in order,
 * raises the mark of each lane and grants everything as one sum.
 */
#include "game/shop/tracks/RewardTrack.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TableArray.h"
#include "game/data/records/FundData.h"
#include "game/data/records/PassData.h"
#include "game/data/records/RewardTrackData.h"
#include "game/net/UserInfo.h"
#include "game/rules/ItemData.h"
#include "game/rules/RewardSum.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using User = UserData;

// Wraps a member in a plain function that returns 64 bits, so that Exp has one type whatever the
// width of the member.
template <auto Field>
std::int64_t Read(const User& user) {
  return user.*Field;
}

// Entries are filled by position, in the field order of RewardTrack. Four neighbours share the
// type int UserData::*, so two that were swapped would still compile. Passes leave out the last
// field, and TrackPage tells a fund from a pass by whether Exp is set.
const RewardTrack Tracks[] = {
    {Item::StagePass, TableType::StagePass, &User::MaxStage, &User::StagePass, &User::StagePassReward,
     &User::PremiumStagePassReward, Contents::STAGE_PASS_GET_ALL_ITEM, &Root::CanGetStagePassReward},
    {Item::LevelPass, TableType::LevelPass, &User::PlayerLevel, &User::LevelPass, &User::LevelPassReward,
     &User::PremiumLevelPassReward, Contents::LEVEL_PASS_GET_ALL_ITEM, &Root::CanGetLevelPassReward},
    {Item::BoxPass, TableType::BoxPass, &User::BoxLevel, &User::BoxPass, &User::BoxPassReward,
     &User::PremiumBoxPassReward, Contents::BOX_PASS_GET_ALL_ITEM, &Root::CanGetBoxPassReward},
    {Item::SkillPass, TableType::SkillPass, &User::SkillGachaLevel, &User::SkillPass, &User::SkillPassReward,
     &User::PremiumSkillPassReward, Contents::SKILL_PASS_GET_ALL_ITEM, &Root::CanGetSkillPassReward},
    {Item::CoworkerPass, TableType::CoworkerPass, &User::CoworkerGachaLevel, &User::CoworkerPass,
     &User::CoworkerPassReward, &User::PremiumCoworkerPassReward, Contents::COWORKPASS_GET_ALL_ITEM,
     &Root::CanGetCoworkerPassReward},
    {Item::RubyFund, TableType::RubyFund, &User::RubyFundLv, &User::RubyFund, &User::RubyFundReward,
     &User::PremiumRubyFundReward, Contents::RUBY_FUND_GET_ALL_ITEM, &Root::CanGetRubyFundReward,
     Read<&User::RubyFundExp>},
    {Item::BoxFund, TableType::BoxFund, &User::BoxFundLv, &User::BoxFund, &User::BoxFundReward,
     &User::PremiumBoxFundReward, Contents::BOX_FUND_GET_ALL_ITEM, &Root::CanGetBoxFundReward, Read<&User::BoxFundExp>},
    {Item::DragonFruitFund, TableType::DragonFruitFund, &User::DragonFruitFundLv, &User::DragonFruitFund,
     &User::DragonFruitFundReward, &User::PremiumDragonFruitFundReward, Contents::DRAGON_FRUIT_FUND_GET_ALL_ITEM,
     &Root::CangetDragonFruitFundReward, Read<&User::DragonFruitFundExp>},
};

User& State() {
  return *Root::Instance()->UserData;
}

}  // namespace

const RewardTrack& RewardTrack::Of(Item asset) {
  const auto track = std::ranges::find(Tracks, asset, &RewardTrack::Asset);
  // The result is a reference, so an unknown asset cannot be answered with null.
  if (track == std::end(Tracks)) throw std::out_of_range("this asset is no pass and no fund");
  return *track;
}

std::vector<const RewardTrackData*> RewardTrack::Rows() const {
  const GameData& tables = *Root::Instance()->GameData;
  std::vector<const RewardTrackData*> rows;
  // The table holds either passes or funds; read as the other kind, it is empty.
  for (const PassData& row : tables.TableDataDic<PassData>(Table)) rows.push_back(&row);
  for (const FundData& row : tables.TableDataDic<FundData>(Table)) rows.push_back(&row);
  return rows;
}

bool RewardTrack::IsOwned() const {
  return State().*Owned >= 1;
}

bool RewardTrack::IsReached(int step) const {
  // The bound is inclusive: progress 5 opens step 5.
  return State().*Progress >= step;
}

bool RewardTrack::HasUnclaimed(int step) const {
  // With progress 5, a free mark of 5 and a premium mark of 0, step 3 has something left for an
  // owner and nothing for anybody else.
  return IsReached(step) && (State().*Claimed < step || (IsOwned() && State().*PremiumClaimed < step));
}

std::vector<ItemData> RewardTrack::ClaimAll() const {
  using Row = RewardTrackData;
  std::vector<const Row*> rows = Rows();
  // A mark holds only the highest claimed step, so steps must be taken in rising order. If 5 came
  // before 3, the mark would jump to 5 and step 3 would be skipped without its reward.
  std::ranges::sort(rows, {}, &Row::ID);
  RewardSum sum;
  // The mark is passed by reference into the player's state. From mark 2 with progress 5, steps 3,
  // 4 and 5 are added and the mark ends at 5. Keys and counts are parallel arrays, paired by
  // index.
  const auto claim = [&](int& claimed, TableArray<int> Row::* keys, TableArray<int> Row::* counts) {
    for (const Row* row : rows) {
      if (row->ID <= claimed || !IsReached(row->ID)) continue;
      SaveManager::SetEncrypted(claimed, row->ID, User::DataType::UserInfo);
      for (int i = 0; i < (row->*keys).size(); ++i) sum.Add((row->*keys)[i], (row->*counts)[i]);
    }
  };
  claim(State().*Claimed, &Row::FreeReward, &Row::FreeRewardCntVal);
  // The premium mark stays put for a player who does not own the track, so a later purchase still
  // pays the premium rewards of steps reached before it.
  if (IsOwned()) claim(State().*PremiumClaimed, &Row::PremiumReward, &Row::PremiumRewardCntVal);
  // Both lanes share the sum, so the player gets one list of rewards, granted after the marks have
  // moved.
  return sum.Grant(Source);
}

}  // namespace kestrune
