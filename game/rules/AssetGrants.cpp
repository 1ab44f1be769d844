// Grants and payments of the assets that the player has in numbers, such as gold and tickets.

#include <cmath>
#include <limits>
#include <type_traits>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FundData.h"
#include "game/hud/HUD.h"
#include "game/rules/AssetChanges.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

// The spend events, by the tickets that count for them.
enum SpendEvent { SkillTickets, CoworkerTickets, RelicTickets };

double Plus(double balance, double add) {
  return balance + add;
}
// Stays at the type's limit.
template <std::integral Whole>
Whole Plus(Whole balance, Whole add) {
  Whole sum;
  if (!__builtin_add_overflow(balance, add, &sum)) return sum;
  return add > 0 ? std::numeric_limits<Whole>::max() : std::numeric_limits<Whole>::min();
}

// What is spent while a fund is open fills it, one level at a time.
void AddFundExp(TableType table, int& level, int& exp, std::int64_t add) {
  Root& root = *Root::Instance();
  if (level >= root.GameData->TableDataDic<FundData>(table).size()) return;
  const FundData* row = root.GameData->GetTableDataByID<FundData>(table, level);
  if (!row) return;
  SaveManager::SetValue(exp, ToInt(exp + add), Topic::UserInfo);
  if (exp < row->ExpVal) return;
  SaveManager::SetValue(exp, exp - row->ExpVal, Topic::UserInfo);
  SaveManager::SetValue(level, level + 1, Topic::UserInfo);
  root.HUD->CheckFundNotice();
}

void CountForSpendEvent(Root& root, Item asset, int spent) {
  if (asset == Item::SkillTicket) root.AddEventQuestProgress(SkillTickets, spent);
  if (asset == Item::CoworkerTicket) root.AddEventQuestProgress(CoworkerTickets, spent);
  if (asset == Item::RelicTicket) root.AddEventQuestProgress(RelicTickets, spent);
}

void FillFund(Root& root, Item asset, std::int64_t spent) {
  if (asset == Item::Dia) root.AddRubyFundExp(spent);
  if (asset == Item::Box) root.AddBoxFundExp(int(spent));
  if (asset == Item::DragonFruit) root.AddDragonFruitFundExp(int(spent));
}

// These pay for what the server knows of, such as a guild or a fight for a rank: a kill must not undo the payment.
bool IsSavedAtOnce(Item asset) {
  switch (asset) {
    case Item::Dia:
    case Item::PVPTicket:
    case Item::WorldBossTicket:
    case Item::GuildDungeonTicket:
    case Item::GuildBossTicket: return true;
    default: return false;
  }
}

void RefreshNotices(Root& root, Item asset, bool log) {
  HUD& hud = *root.HUD;
  switch (asset) {
    case Item::Gold:
    case Item::TrainingCoin: return hud.CheckHeroNotice();
    case Item::EquipmentDia: hud.CheckEquipmentBoxNotice(); return hud.CheckHeroNotice();
    case Item::SkillTicket:
    case Item::CoworkerTicket:
    case Item::RelicTicket: return hud.CheckSummonNotice();
    case Item::DragonTear: hud.CheckShopNotice(); return hud.CheckDragonNotice();
    case Item::DragonFruit:
    case Item::DragonSoul:
    case Item::DragonSkin:
    case Item::DragonPie: return hud.CheckDragonNotice();
    case Item::DungeonTicket5:
      if (!log) return;
      [[fallthrough]];
    case Item::DungeonTicket1:
    case Item::DungeonTicket2:
    case Item::DungeonTicket3:
    case Item::DungeonTicket4: return hud.CheckDungeonNotice();
    case Item::JewelKey1:
    case Item::JewelKey2:
    case Item::JewelKey3: return hud.CheckShopNotice();
    case Item::Box:
      hud.CheckHeroNotice();
      hud.CheckEquipmentBoxNotice();
      return hud.CheckEquipmentBoxNoticeState();
    case Item::WorldBossTicket: return hud.CheckWorldBossNotice();
    case Item::PVPTicket: return hud.CheckPVPTimer();
    case Item::TowerCoin: return hud.CheckTowerNotice();
    case Item::Dia:
    case Item::GuildCoin:
    case Item::GuildDungeonTicket: return hud.CheckGuildNotice();
    case Item::LumberyTicket:
    case Item::Wood:
    case Item::Rock:
    case Item::DragonCrops:
    case Item::SeedBasic:
    case Item::SeedMid:
    case Item::SeedHigh:
    case Item::FarmHammer:
    case Item::AnimalCoin: return hud.CheckTownNotice();
    case Item::AccelerateTicket:
      OnScreen::RefreshAccelerateTickets();
      hud.CheckDragonNotice();
      return hud.CheckHeroNotice();
    default: return;
  }
}

}  // namespace

template <class Amount>
bool Root::ChangeAsset(Item asset, Amount& balance, const Event<Amount>& onChange, Amount add, Contents contents,
                       std::string_view subContents, bool log) {
  const Amount before = balance, after = Plus(before, add);
  if constexpr (std::is_floating_point_v<Amount>)
    if (!std::isfinite(after)) return false;
  const bool isSpent = add < 0;
  if (isSpent && after < 0) return false;

  if (isSpent) CountForSpendEvent(*this, asset, ToInt(-add));
  SaveManager::SetAssetEncrypted(balance, after, asset);
  onChange(after);
  OnAssetChange(asset, double(after) - double(before), contents);
  if (isSpent) FillFund(*this, asset, ToInt64(-add));
  if (isSpent && IsSavedAtOnce(asset)) SaveManager::SaveSoon();
  RefreshNotices(*this, asset, log);
  if (!log || asset == Item::RuneTicket) return true;
  if constexpr (std::is_floating_point_v<Amount>)
    if (assetLog.SumGold(after, add, contents)) return true;
  if (asset == Item::Box && assetLog.SumBoxes(int(after), int(add), contents)) return true;
  assetLog.SendAssetLog(after, before, contents, asset, subContents);
  return true;
}

#define ASSET(Grant, Name, Field, Type, Start)                                                              \
  bool Root::Grant(Type add, Contents contents, std::string_view subContents, bool log) {                   \
    return ChangeAsset<Type>(Item::Name, UserData->Field, OnChange##Name, add, contents, subContents, log); \
  }
CURRENCIES(ASSET)
#undef ASSET

void Root::AddRubyFundExp(std::int64_t add) {
  AddFundExp(TableType::RubyFund, UserData->RubyFundLv, UserData->RubyFundExp, add);
}
void Root::AddBoxFundExp(int add) {
  AddFundExp(TableType::BoxFund, UserData->BoxFundLv, UserData->BoxFundExp, add);
}
void Root::AddDragonFruitFundExp(int add) {
  AddFundExp(TableType::DragonFruitFund, UserData->DragonFruitFundLv, UserData->DragonFruitFundExp, add);
}

}  // namespace kestrune
