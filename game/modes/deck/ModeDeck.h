#pragma once

#include <optional>
#include <vector>

#include "engine/base/Setting.h"
#include "engine/scene/Enum.h"

namespace kestrune {

class UserData;

ENUM(DeckPart, Skills, Coworkers, Dragon);

// The deck that a battle mode keeps beside the main deck: where it lies in the player's state. A mode leaves out the
// parts that it lacks.
struct ModeDeck {
  std::vector<int> UserData::* Skills = nullptr;
  std::vector<int> UserData::* Coworkers = nullptr;
  int UserData::* Dragon = nullptr;
  // The device remembers whether a part follows the main deck, as it does until the player edits it.
  Setting<int> SkillKey{}, CoworkerKey{}, DragonKey{};
  // Which of a card's `ContNew` flags marks it as new to this deck.
  std::optional<int> NewFlag{};

  // The slots of skills or coworkers: ids, -1 where empty.
  const std::vector<int>& Cards(DeckPart part) const;
  void SetCard(DeckPart part, int slot, int id) const;
  int DragonIdx() const;
  void SetDragon(int idx) const;

  void CopyMain(DeckPart part) const;
  bool DiffersFromMain(DeckPart part) const;
  void MarkEdited(DeckPart part) const;
  // Copies the parts that have a key and were never edited. A part that this device does not know yet stays if it is
  // filled and differs from the main deck, because the player may have made it on another device.
  void FollowMain() const;
  // Whether the part follows the main deck. One that this device does not know yet begins to, unless `isChosen` tells
  // that the player has put it together by hand.
  bool Follows(DeckPart part, bool isChosen) const;

 private:
  bool IsEmpty(DeckPart part) const;
  const Setting<int>& KeyOf(DeckPart part) const;
};

}  // namespace kestrune
