#include "game/growth/hero/Dresser.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"

namespace kestrune {

namespace {

// In the order of CustomizeType. A slot that ends in 0 is the first of a numbered family, and so is its sprite.
constexpr std::string_view MainSlots[] = {"sword", "shield", "cap", "neck0", "body", "face0", "hair"};
constexpr std::string_view Limbs[] = {"hand_f", "hand_r", "leg_f", "leg_r"};
constexpr int LastNumberedPart = 5;

Ref<Sprite> CostumeSprite(std::string_view name) {
  return Root::Instance()->CustomizeAtlas->Find(name);
}

bool CoversCrown(std::string_view hat) {
  const auto costumes = Root::Instance()->GameData->TableDataDic<CustomizeData>();
  const auto row = std::ranges::find(costumes, hat, &CustomizeData::SpriteName);
  return row != costumes.end() && row->CoversCrown;
}

}  // namespace

Dresser::Dresser(Ref<Skeleton> figure, Sheath sheath) : figure(figure), sheath(sheath), skin(figure->Data) {}

void Dresser::Put(int costumeId) {
  const CustomizeData* row = Root::Instance()->GameData->GetTableDataByID<CustomizeData>(costumeId);
  if (!row) return;
  const auto [slot, sprite] = MainPart(*row);
  Put(slot, sprite);
}

std::pair<std::string_view, Ref<Sprite>> Dresser::MainPart(const CustomizeData& row) {
  if (std::size_t(row.Type) >= std::size(MainSlots)) return {};
  const std::string_view slot = MainSlots[std::size_t(row.Type)];
  return {slot, CostumeSprite(fmt::format("{}{}", row.SpriteName, slot.ends_with('0') ? "_0" : ""))};
}

void Dresser::Put(const std::vector<CustomSetting>& costumes) {
  for (const CustomSetting& costume : costumes) Put(costume.ID);
}

void Dresser::Put(std::string_view slot, Ref<Sprite> sprite) {
  if (!sprite) return;
  PutPart(slot, sprite);

  constexpr std::string_view Armor = "armor_", Sword = "sword_";
  const std::string_view name = sprite->name;
  if (slot.ends_with('0') && name.ends_with("_0")) {
    const auto numbered = [](std::string_view first, int i) {
      return fmt::format("{}{}", first.substr(0, first.size() - 1), i);
    };
    for (int i = 1; i <= LastNumberedPart; ++i) PutNamed(numbered(slot, i), numbered(name, i));
  } else if (slot == "body" && name.starts_with(Armor)) {
    for (const std::string_view limb : Limbs) PutNamed(limb, fmt::format("{}_{}", limb, name.substr(Armor.size())));
  } else if (slot == "sword" && sheath == Sheath::With && name.starts_with(Sword)) {
    PutNamed("sword_empty", fmt::format("sword_empty_{}", name.substr(Sword.size())));
  }
}

void Dresser::PutPart(std::string_view slot, Ref<Sprite> sprite) {
  skin.value().Put(slot, sprite);
}

void Dresser::PutNamed(std::string_view slot, std::string_view sprite) {
  PutPart(slot, CostumeSprite(sprite));
}

void Dresser::Clear() {
  skin.value().Clear();
}

SkinComposer Dresser::Seen() const {
  SkinComposer seen = skin.value();
  if (!ShowsHat) {
    seen.Put("cap", CostumeSprite("cap_none"));
    return seen;
  }
  constexpr std::string_view Mohawk = "hair_mohawk";
  const Ref<Sprite> hat = skin->SpriteIn("cap"), hair = skin->SpriteIn("hair");
  if (hat && hair && hair->name.starts_with(Mohawk) && CoversCrown(hat->name))
    seen.Put("hair", CostumeSprite(fmt::format("hair_neat{}", hair->name.substr(Mohawk.size()))));
  return seen;
}

void Dresser::Show() const {
  Seen().ShowOn(*figure);
}

std::string_view Dresser::SpriteIn(std::string_view slot) const {
  const Ref<Sprite> sprite = skin ? Seen().SpriteIn(slot) : nullptr;
  return sprite ? sprite->name : std::string_view();
}

void Dress(Ref<Skeleton> figure, const std::vector<CustomSetting>& costumes) {
  Dresser dresser(figure);
  dresser.Put(costumes);
  dresser.Show();
}

}  // namespace kestrune
