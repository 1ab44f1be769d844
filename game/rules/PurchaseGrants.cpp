// Grants of passes, funds, memberships and the freedom from adverts, which the player can buy but not spend.

#include <algorithm>
#include <string>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/MembershipData.h"
#include "game/hud/HUD.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

constexpr int MostStars = 11;

void AddAsset(int& field, int add, Item asset) {
  SaveManager::SetAssetEncrypted(field, ToInt(std::int64_t(field) + add), asset);
}

// The stars of a purchase may raise the membership level, which is celebrated once the reward window closes.
template <class Row>
void AddStars(Root& root) {
  const Row* row = root.GameData->GetTableDataByID<Row>(0);
  const int before = root.GetMembershipLevel();
  int& stars = root.UserData->MembershipStar;
  SaveManager::SetValue(stars, std::min(stars + (row ? row->StartCount : 0), MostStars), Topic::Property);
  root.HUD->CheckMembershipNotice();
  root.HUD->UpdateMembershipMedal();
  const int level = root.GetMembershipLevel();
  if (level != before)
    OnScreen::AfterRewards(Action(&root, [&root, level] { root.HUD->ActivateMembershipLevelUp(level); }));
  OnScreen::RefreshMemberships();
}

void AddDungeonTickets(Root& root) {
  UserData& user = *root.UserData;
  AddAsset(user.DungeonTicket1, 1, Item::DungeonTicket1);
  AddAsset(user.DungeonTicket2, 1, Item::DungeonTicket2);
  AddAsset(user.DungeonTicket3, 1, Item::DungeonTicket3);
  AddAsset(user.DungeonTicket4, 1, Item::DungeonTicket4);
  AddAsset(user.DungeonTicket5, 1, Item::DungeonTicket5);
  root.HUD->CheckDungeonNotice();
}

void AddTownTickets(Root& root) {
  UserData& user = *root.UserData;
  root.AddLumberyTicket(1);
  SaveManager::SetValue(user.FishingTicket, user.FishingTicket + 1, Topic::Fishing);
  SaveManager::SetValue(user.CookTicket, user.CookTicket + 1, Topic::Cook);
  OnScreen::RefreshTownTickets();
  root.HUD->CheckTownNotice();
}

}  // namespace

int Root::GetMembershipLevel(int stars) {
  return stars > 10 ? 4 : stars > 8 ? 3 : stars > 5 ? 2 : stars > 2 ? 1 : 0;
}
int Root::GetMembershipLevel() const {
  return GetMembershipLevel(UserData->MembershipStar);
}

void Root::AddPurchase(Item asset, int& owned, int add, Contents contents, std::string_view subContents, bool log) {
  const int before = owned;
  AddAsset(owned, add, asset);
  switch (asset) {
    case Item::RubyFund:
    case Item::BoxFund:
    case Item::DragonFruitFund:
      HUD->CheckFundNotice();
      OnScreen::RefreshFund(asset);
      break;
    case Item::Membership1:
      AddDungeonTickets(*this);
      AddStars<MembershipData1>(*this);
      break;
    case Item::Membership2:
      if (add > 0) TimeManager->StartMembership(UserData->Time_Membership2);
      AddDungeonTickets(*this);
      AddStars<MembershipData2>(*this);
      break;
    case Item::Membership3:
      if (add > 0) TimeManager->StartMembership(UserData->Time_Membership3);
      AddTownTickets(*this);
      AddStars<MembershipData3>(*this);
      break;
    case Item::ADFree: AddStars<MembershipData4>(*this); break;
    default: HUD->CheckPassNotice(); OnScreen::RefreshPass(asset);
  }
  if (log) assetLog.SendAssetLog(owned, before, contents, asset, subContents);
}

#define ASSET(Grant, Name, Field, Type, Start)                                            \
  void Root::Grant(Type add, Contents contents, std::string_view subContents, bool log) { \
    AddPurchase(Item::Name, UserData->Field, add, contents, subContents, log);            \
  }
PURCHASES(ASSET)
#undef ASSET

}  // namespace kestrune
