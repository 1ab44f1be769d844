#include "game/net/requests/RankList.h"

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/ForeignData.h"
#include "game/net/requests/Profile.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr int ProfilesPerFrame = 8;

const UserData& User() {
  return *Root::Instance()->UserData;
}

Routine ReadProfiles(Json entries, std::function<void(const Profile&)> take, std::function<void()> done) {
  for (int index = 0; const Json& entry : entries.Items()) {
    if (++index % ProfilesPerFrame == 0) co_await NextFrame{};
    take(Profile(entry));
  }
  if (done) done();
}

}  // namespace

void DescribeMe(PlayerRankData& me) {
  me.AccountID = User().GetAccountInfo(UserData::AccountInfoType::AccountID);
  // Cut like the names in the lists, which know the player by it.
  me.Nickname = ForeignData::Name(User().GetAccountInfo(UserData::AccountInfoType::NickName));
  me.PlayerLevel = User().PlayerLevel;
  me.CustomDic = User().CustomizeDic;
  me.WearsOwnLook = true;
  me.HeroClass = User().HeroClass;
  me.CombatPower = ToInt(Root::Instance()->GetAllCombatPower());
  me.DragonIdx = User().CurrDragonIdx;
  me.ProfileIcon = User().ProfileIcon;
  me.MembershipStar = User().MembershipStar;
}

void DescribeMe(TowerRankData& me) {
  DescribeMe(static_cast<PlayerRankData&>(me));
  me.HeroSkills = OwnedCards(User().HeroSkillList, User().HeroSkillDic);
}

void DescribeMe(TeamRankData& me) {
  DescribeMe(static_cast<PlayerRankData&>(me));
  me.HeroSkills = OwnedCards(User().HeroSkillList, User().HeroSkillDic);
  me.Coworkers = OwnedCards(User().CoworkerList, User().CoworkerDic);
}

void DescribeMe(WorldBossRankData& me) {
  DescribeMe(static_cast<TeamRankData&>(me));
  me.TakeOwnDragons();
}

int ShownRank(int serverRank) {
  return serverRank < 0 ? serverRank : ToInt(serverRank + std::int64_t{1});
}

void LoadProfiles(std::vector<int> accountIDs, std::function<void(const Profile&)> take, std::function<void()> done) {
  Root::Instance()->HttpRequest->GetOtherPlayerData(std::move(accountIDs), [take, done](const Json& entries) {
    Root::Instance()->StartRoutine(ReadProfiles(entries, take, done));
  });
}

}  // namespace kestrune
