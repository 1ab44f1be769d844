#include "game/growth/equipment/EquipmentRules.h"

#include <algorithm>
#include <utility>

#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

UserData& User() {
  return *Root::Instance()->UserData;
}

// The combat power of a piece leaves out the hero's bonuses on its stats, so a stronger piece may weaken the hero.
bool WouldWeakenHero(const Equipment& piece) {
  const Root& root = *Root::Instance();
  int& worn = User().EquippedList.at(RowOf(piece).Type);
  const std::int64_t before = root.GetAllCombatPower();
  const int former = std::exchange(worn, piece.ID);
  const std::int64_t after = root.GetAllCombatPower();
  worn = former;
  return after < before;
}

}  // namespace

const EquipmentData& RowOf(const Equipment& piece) {
  static const EquipmentData unknown = [] {
    EquipmentData row{};
    row.Type = -1;
    return row;
  }();
  const auto* row = Root::Instance()->GameData->GetTableDataByID<EquipmentData>(piece.EID);
  return row ? *row : unknown;
}

bool IsOwned(const Held<Equipment>& piece) {
  return std::ranges::count(User().InvenEquipmentDic, piece.Get(), &Held<Equipment>::Get) > 0;
}

bool IsWorn(const Equipment& piece) {
  return std::ranges::count(User().EquippedList, piece.ID) > 0;
}

Held<Equipment> WornPiece(int slot) {
  const UserData& user = User();
  if (std::size_t(slot) >= user.EquippedList.size()) return {};
  const int id = user.EquippedList[slot];
  for (const Held<Equipment>& piece : user.InvenEquipmentDic)
    if (piece->ID == id) return piece;
  return {};
}

std::vector<Held<Equipment>> FindUpgradeCandidates() {
  std::vector<Held<Equipment>> best(EquipmentSlotCount);
  for (int slot = 0; slot < EquipmentSlotCount; ++slot) best[slot] = WornPiece(slot);
  for (const Held<Equipment>& piece : User().InvenEquipmentDic) {
    const std::size_t slot = RowOf(*piece).Type;
    if (slot < best.size() && (!best[slot] || piece->GetCombatPower() > best[slot]->GetCombatPower()))
      best[slot] = piece;
  }
  for (Held<Equipment>& piece : best)
    if (piece && (IsWorn(*piece) || WouldWeakenHero(*piece))) piece = nullptr;
  return best;
}

void Wear(const Equipment& piece) {
  using enum WeeklyQuestType;
  const EquipmentData& row = RowOf(piece);
  SaveManager::SetListIdx(User().EquippedList, row.Type, piece.ID, Topic::Property);
  for (const auto& [quest, grade] : {std::pair{EquipMagic, 1}, {EquipFine, 2}, {EquipRare, 3}, {EquipSuperior, 4}})
    if (row.Grade >= grade) Root::Instance()->AddWeeklyQuestProgress(quest, 1);
}

double SalePrice(const Equipment& piece) {
  const int level = User().BoxLevel, tens = (level - 1) / 10;
  return (RowOf(piece).Grade * 500.0 + 500) * tens + level * 200.0;
}

double RemoveForSale(const std::vector<Held<Equipment>>& pieces) {
  auto& bag = User().InvenEquipmentDic;
  double sum = 0;
  for (const Held<Equipment>& piece : pieces) {
    const auto owned = std::ranges::find(bag, piece.Get(), &Held<Equipment>::Get);
    if (owned == bag.end() || IsWorn(*piece)) continue;
    sum += SalePrice(*piece);
    SaveManager::RemoveFromList(bag, *owned, Topic::Equipment);
  }
  return sum;
}

void SellWithReward(const std::vector<Held<Equipment>>& pieces) {
  if (const double gold = RemoveForSale(pieces); gold > 0)
    ShowRewards({Root::Instance()->AddRewardByID(Item::Gold, ToInt(gold), Contents::EQUIPMENT_SELL)});
}

void ShowPiece(const Equipment& piece, Image& icon, Image& frame, Label& level) {
  const EquipmentData& row = RowOf(piece);
  icon.Sprite = Sprite::Find(row.Icon);
  frame.Sprite = GradeFrame(row.Grade);
  SetLevelText(level, piece.Level);
}

std::string PieceStatText(double stat) {
  return FormatText("{0:0.#}", stat);
}

std::string_view EquipmentSlotName(int slot) {
  constexpr int FirstSlotText = 15001;
  return LocalizedText(FirstSlotText + slot);
}

}  // namespace kestrune
