#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/skeleton/SkinComposer.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

class Skeleton;
struct CustomizeData;

// Dresses a figure of the hero, in the world or in a window. Parts add up, each replacing what its slot held, and are
// seen from the next Show on. A costume without a row, a missing sprite and a missing slot are skipped.
class Dresser {
 public:
  // Whether a weapon brings its empty sheath along.
  enum class Sheath { Without, With };

  Dresser() = default;
  explicit Dresser(Ref<Skeleton> figure, Sheath sheath = Sheath::Without);

  // A costume with its companion parts: the pieces of a cape, the expressions of a face, the limbs of an armour.
  void Put(int costumeId);
  void Put(const std::vector<CustomSetting>& costumes);
  // The same from the sprite of the main slot: "sword", "shield", "cap", "neck0", "body", "face0" or "hair".
  void Put(std::string_view slot, Ref<Sprite> sprite);
  // One sprite, without companions.
  void PutPart(std::string_view slot, Ref<Sprite> sprite);

  // The main slot of a costume and its sprite there; no sprite for an unknown type.
  static std::pair<std::string_view, Ref<Sprite>> MainPart(const CustomizeData& row);

  // False where hair is chosen or sold, so that all of it is seen.
  bool ShowsHat = true;

  // Back to the default look.
  void Clear();
  void Show() const;

  // The name of the sprite that Show puts into a slot; empty for the default look.
  std::string_view SpriteIn(std::string_view slot) const;

 private:
  // The parts as they are shown: without the hat, or with hair that fits below it.
  SkinComposer Seen() const;
  void PutNamed(std::string_view slot, std::string_view sprite);

  Ref<Skeleton> figure;
  Sheath sheath = Sheath::Without;
  std::optional<SkinComposer> skin;
};

// Dresses a figure from scratch, and shows it.
void Dress(Ref<Skeleton> figure, const std::vector<CustomSetting>& costumes);

}  // namespace kestrune
