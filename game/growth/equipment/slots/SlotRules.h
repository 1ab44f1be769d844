#pragma once

#include <string>

#include "game/state/Equipment.h"

namespace kestrune {

struct EquipmentSlotExpData;
struct EquipmentSlotInfoData;
struct JewelData;

inline constexpr int SocketCount = 4, NoJewel = -1;

// The growth of one equipment slot: its level, price and chance, and its jewel sockets. Holds no state of its own.
class SlotGrowth {
 public:
  explicit SlotGrowth(int index) : index(index) {}

  EquipmentSlotData& Data() const;
  const EquipmentSlotInfoData& Info() const;
  const EquipmentSlotExpData& LevelRow() const;

  // The level can be raised from the unlock stage on; sockets and dots appear one section later.
  bool CanLevelUp() const;
  bool IsPastUnlockStage() const;

  int Price() const;
  // Below the highest level, and the price is covered.
  bool IsAffordable(int dia) const;
  // Per 10,000, with what the failures have added.
  std::int64_t Chance() const;
  float BonusAt(int level) const;
  // Pays and rolls, and tells whether the level rose. The caller has checked IsAffordable.
  bool Attempt() const;

  int UnlockLevel(int socket) const;
  bool IsOpen(int socket) const { return Data().LV >= UnlockLevel(socket); }
  bool IsFree(int socket) const { return IsOpen(socket) && !JewelIn(socket); }
  bool HasFreeSocket() const;
  // Null for an empty socket.
  const JewelData* JewelIn(int socket) const;
  // False when the slot already holds two jewels of the same stat.
  bool Accepts(int jewel) const;
  // Some held jewel fits into a free socket.
  bool HasJewelToPut() const;
  // False, with nothing changed, when the socket is locked or no such jewel is held. A jewel that was there goes back.
  bool PutJewel(int socket, int jewel) const;
  void TakeJewel(int socket) const;
  // Empties the open sockets and fills them with the best jewels. Tells how many are filled.
  int FillSockets() const;

 private:
  int index;
};

}  // namespace kestrune
