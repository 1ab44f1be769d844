#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"

namespace kestrune {

// The sprites of one file "atlas/<name>.json" in the content folder, with its pages.
class Atlas {
 public:
  // Each atlas is read once. One that cannot be read is logged, and has no sprites.
  static Atlas& Load(std::string_view name);
  // All atlases of the content folder.
  static const std::vector<Atlas*>& All();

  const std::string& Name() const { return name; }
  // Null and one log line when there is no such sprite.
  Ref<Sprite> Find(std::string_view sprite);
  bool Has(std::string_view sprite) const { return sprites.contains(sprite); }
  const std::map<std::string, Sprite, std::less<>>& Sprites() const { return sprites; }

  const Life& GetLife() const { return life; }

 private:
  explicit Atlas(std::string name) : name(std::move(name)) {}
  void Read();

  Life life;
  std::string name;
  std::map<std::string, Sprite, std::less<>> sprites;
  std::set<std::string, std::less<>> missing;
};

}  // namespace kestrune
