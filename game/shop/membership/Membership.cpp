/*
 * Answers for one membership whether it is owned, how long it lasts and what it pays a day. The
 * differences between the four sit in AllTerms, and the methods pick their row by index instead of
 * branching. Ownership, end times and daily marks are read from UserData at each call, so an
 * object never holds stale state.
 */
#include "game/shop/membership/Membership.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/MembershipData.h"
#include "game/net/UserInfo.h"
#include "game/rules/ItemData.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr int InEffectText = 97027, NotInEffectText = 97028;
constexpr std::int64_t Day = 86400;

template <class Row>
int DailyRubyOf() {
  const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(0);
  return row ? row->DailyRuby : 0;
}

struct Terms {
  Item asset;
  int UserData::* owned;
  int (*dailyRuby)();
  // Null when it lasts for ever.
  std::string UserData::* end = nullptr;
};

// The order is the index that callers pass, and also the position in the saved MemGetReward, so
// moving a row would attach old marks to another membership.
constexpr std::array<Terms, Membership::Count> AllTerms = {{
    {Item::Membership1, &UserData::Membership1, DailyRubyOf<MembershipData1>},
    {Item::Membership2, &UserData::Membership2, DailyRubyOf<MembershipData2>, &UserData::Time_Membership2},
    {Item::Membership3, &UserData::Membership3, DailyRubyOf<MembershipData3>, &UserData::Time_Membership3},
    {Item::ADFree, &UserData::ADFree, DailyRubyOf<MembershipData4>},
}};

}  // namespace

int Membership::Asset() const {
  return int(AllTerms.at(index).asset);
}

bool Membership::IsOwned() const {
  return (*Root::Instance()->UserData).*AllTerms.at(index).owned > 0;
}

bool Membership::HasDailyReward() const {
  return IsOwned() && ReadAt(Root::Instance()->UserData->MemGetReward, index) == 0;
}

int Membership::DailyRuby() const {
  return AllTerms.at(index).dailyRuby();
}

std::string Membership::StatusText() const {
  if (!IsOwned()) return Localized(NotInEffectText);
  const auto end = AllTerms.at(index).end;
  if (!end) return Localized(InEffectText);
  const Root& root = *Root::Instance();
  const std::int64_t left = ToSeconds((*root.UserData).*end) - root.TimeManager->NowTime;
  // Days are rounded down: 100000 seconds left read 1d, while the last day and a passed end both
  // read 0d.
  return FormatText("{0}d", std::max<std::int64_t>(left, 0) / Day);
}

void Membership::ClaimDaily(Contents first, std::vector<ItemData>& rewards) const {
  if (!HasDailyReward()) return;
  Root& root = *Root::Instance();
  // This mark is what HasDailyReward reads, so a second claim adds nothing.
  WriteAt(root.UserData->MemGetReward, index, 1, UserData::DataType::UserInfo);
  root.SetRewardItemDatas(int(Item::Dia), DailyRuby(), rewards, Contents(int(first) + index));
}

}  // namespace kestrune
