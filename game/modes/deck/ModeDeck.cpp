#include "game/modes/deck/ModeDeck.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

constexpr auto Topic = UserData::DataType::Property;

UserData& User() {
  return *Root::Instance()->UserData;
}

std::vector<int>& SlotsOf(const ModeDeck& deck, DeckPart part) {
  return User().*(part == DeckPart::Skills ? deck.Skills : deck.Coworkers);
}

// What the device remembers of a part.
enum Memory { Unknown, Edited, Following };

const std::vector<int>& MainSlots(DeckPart part) {
  return part == DeckPart::Skills ? User().HeroSkillList : User().CoworkerList;
}

}  // namespace

const std::vector<int>& ModeDeck::Cards(DeckPart part) const {
  return SlotsOf(*this, part);
}

void ModeDeck::SetCard(DeckPart part, int slot, int id) const {
  SaveManager::SetListIdx(SlotsOf(*this, part), slot, id, Topic);
}

int ModeDeck::DragonIdx() const {
  return User().*Dragon;
}

void ModeDeck::SetDragon(int idx) const {
  SaveManager::SetEncrypted(User().*Dragon, idx, Topic);
}

void ModeDeck::CopyMain(DeckPart part) const {
  if (part == DeckPart::Dragon) return SetDragon(User().CurrDragonIdx);
  SaveManager::SetValue(SlotsOf(*this, part), MainSlots(part), Topic);
}

bool ModeDeck::DiffersFromMain(DeckPart part) const {
  return part == DeckPart::Dragon ? DragonIdx() != User().CurrDragonIdx : Cards(part) != MainSlots(part);
}

bool ModeDeck::IsEmpty(DeckPart part) const {
  // Every deck begins with the first dragon.
  if (part == DeckPart::Dragon) return DragonIdx() <= 0;
  return std::ranges::all_of(Cards(part), [](int id) { return id < 0; });
}

void ModeDeck::MarkEdited(DeckPart part) const {
  if (!KeyOf(part).key.empty()) KeyOf(part).Set(Edited);
}

bool ModeDeck::Follows(DeckPart part, bool isChosen) const {
  const Setting<int>& memory = KeyOf(part);
  if (memory.key.empty()) return false;
  if (memory.Get() == Unknown && !isChosen) memory.Set(Following);
  return memory.Get() == Following;
}

void ModeDeck::FollowMain() const {
  const auto follow = [this](DeckPart part) {
    if (Follows(part, !IsEmpty(part) && DiffersFromMain(part))) CopyMain(part);
  };
  if (Skills) follow(DeckPart::Skills);
  if (Coworkers) follow(DeckPart::Coworkers);
  if (Dragon) follow(DeckPart::Dragon);
}

const Setting<int>& ModeDeck::KeyOf(DeckPart part) const {
  return part == DeckPart::Skills ? SkillKey : part == DeckPart::Coworkers ? CoworkerKey : DragonKey;
}

}  // namespace kestrune
