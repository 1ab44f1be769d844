#pragma once

#include <string>
#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Ref.h"
#include "game/state/Equipment.h"

namespace kestrune {

struct EquipmentData;
class Image;
class Label;

inline constexpr int EquipmentSlotCount = 9, EquipmentGradeCount = 9, EquipmentBagSize = 200;

// A piece whose row the tables lack reads as a common one that fits no slot.
const EquipmentData& RowOf(const Equipment& piece);
bool IsOwned(const Held<Equipment>& piece);
bool IsWorn(const Equipment& piece);
// Null for an empty slot.
Held<Equipment> WornPiece(int slot);

// For each slot the strongest piece that beats the worn one, the earliest among equals; null where there is none, or
// where the hero would be weaker with it.
std::vector<Held<Equipment>> FindUpgradeCandidates();
// Puts an owned piece into its slot, and counts it for the weekly quests.
void Wear(const Equipment& piece);

// At the present box level.
double SalePrice(const Equipment& piece);
// Takes the pieces out of the bag and tells their price. Pieces that are worn or gone by now are skipped.
double RemoveForSale(const std::vector<Held<Equipment>>& pieces);
// Sells the pieces: RemoveForSale, with the gold paid at once and shown in the reward window.
void SellWithReward(const std::vector<Held<Equipment>>& pieces);

// Icon, grade frame and level.
void ShowPiece(const Equipment& piece, Image& icon, Image& frame, Label& level);
// With one decimal at most.
std::string PieceStatText(double stat);
std::string_view EquipmentSlotName(int slot);

}  // namespace kestrune
