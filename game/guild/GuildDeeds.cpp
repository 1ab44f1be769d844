#include "game/guild/GuildDeeds.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/guild/Membership.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/Period.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

constexpr int CoinsPerDonation = 100, TicketsPerDonation = 2;

UserData& User() {
  return *Root::Instance()->UserData;
}

// If the player has spent the rubies since the request left, AddDia takes none, and the guild or its mark is free.
void PayForGuild() {
  Root::Instance()->AddDia(-GuildDeeds::FoundingPrice, Contents::GUILD_CREATE);
  SaveManager::SetValue(User().PaidGuild, Membership::Guild().id, UserData::DataType::Time);
}

void PayForMark() {
  Root::Instance()->AddDia(-GuildDeeds::MarkPrice, Contents::GUILD_MARK_CHANGE);
  SaveManager::SetValue(User().PaidMarks, User().PaidMarks + 1, UserData::DataType::Time);
}

std::vector<ItemData> PayForDonation() {
  Root& root = *Root::Instance();
  const Json donation = OpenDeed::Donation.Details().value_or(Json());
  // Unlike a guild or a mark, a donation takes what is left when the player has too few rubies by now.
  if (const auto price = std::min<std::int64_t>(ServerNumber<int>(donation["price"], 0), User().Dia))
    root.AddDia(-price, Contents::GUILD_DONATE);
  if (int& count = User().GuildDonate; IsToday(ServerNumber<std::int64_t>(donation["at"], 0)))
    SaveManager::SetEncrypted(count, count + 1, UserData::DataType::UserInfo);
  SaveManager::SetValue(User().PaidDonations, User().PaidDonations + 1, UserData::DataType::Time);
  return {root.AddRewardByID(Item::GuildCoin, CoinsPerDonation, Contents::GUILD_DONATE_REWARD),
          root.AddRewardByID(Item::AccelerateTicket, TicketsPerDonation, Contents::GUILD_DONATE_REWARD)};
}

// How many marks or donations another device has paid for since this deed's request left.
std::int64_t PaidSince(const Json& deed, std::int64_t paid) {
  return std::max<std::int64_t>(0, paid - ServerNumber<int>(deed["paid"], 0));
}

// Null until the members are known. Its points tell what the player has given to the guild.
GuildMemberData* OwnRecord() {
  std::vector<GuildMemberData>& members = Membership::Guild().MemberDatas;
  const auto own = std::ranges::find_if(members, &Membership::IsPlayer);
  return own == members.end() ? nullptr : &*own;
}

}  // namespace

void GuildDeeds::BeginFounding(const std::string& name) {
  OpenDeed::Founding.Begin(Json::MakeObject({{"name", GuildData::ShownName(name)}}));
}

void GuildDeeds::BeginMark(int flag, int emblem) {
  OpenDeed::GuildMark.Begin(Json::MakeObject(
      {{"guild", Membership::Guild().id}, {"flag", flag}, {"emblem", emblem}, {"paid", User().PaidMarks}}));
}

void GuildDeeds::BeginDonation(int price) {
  const GuildMemberData* own = OwnRecord();
  OpenDeed::Donation.Begin(Json::MakeObject({{"guild", Membership::Guild().id},
                                             {"points", own ? own->Point : 0},
                                             {"paid", User().PaidDonations},
                                             {"price", price},
                                             {"at", Root::Instance()->TimeManager->NowTime}}));
}

void GuildDeeds::PayFounding() {
  OpenDeed::Founding.Settle(PayForGuild);
}

void GuildDeeds::PayMark() {
  OpenDeed::GuildMark.Settle(PayForMark);
}

std::vector<ItemData> GuildDeeds::PayDonation() {
  std::vector<ItemData> rewards;
  OpenDeed::Donation.Settle([&rewards] { rewards = PayForDonation(); });
  if (GuildMemberData* own = OwnRecord()) own->Point += ExpPerDonation;
  return rewards;
}

void GuildDeeds::Resume() {
  const GuildData& guild = Membership::Guild();
  const bool isMaster = Membership::HasGuild() && Membership::IsMaster();
  const auto isFounded = [&](const Json& founding) {
    // Earlier versions did not keep the name. Another device may have founded the guild, and paid.
    const std::string name = ServerText(founding["name"]);
    return isMaster && (name.empty() || name == guild.Name) && guild.id != User().PaidGuild;
  };
  const auto isMarked = [&](const Json& mark) {
    // Earlier versions did not keep the guild.
    const int id = ServerNumber<int>(mark["guild"], guild.id);
    return isMaster && id == guild.id && mark["flag"] == Json(guild.Flag) && mark["emblem"] == Json(guild.Emblem) &&
           PaidSince(mark, User().PaidMarks) == 0;
  };
  const auto hasGot = [&](const Json& donation) {
    const GuildMemberData* own = OwnRecord();
    const std::int64_t paid = PaidSince(donation, User().PaidDonations);
    // A day has one free donation, and another device may have made it.
    if (paid > 0 && ServerNumber<int>(donation["price"], 0) == 0) return false;
    return own && donation["guild"] == Json(guild.id) &&
           ServerNumber<int>(donation["points"], 0) + ExpPerDonation * paid < own->Point;
  };
  OpenDeed::Founding.Resume(isFounded, PayForGuild);
  OpenDeed::GuildMark.Resume(isMarked, PayForMark);
  OpenDeed::Donation.Resume(hasGot, PayForDonation);
}

}  // namespace kestrune
