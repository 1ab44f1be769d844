#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

// The templates of enemies, by the numbers of the character resource table.
class CharacterPrefabLoader : public Component {
  CONTENT(CharacterPrefabLoader);

 public:
  FIELD(std::vector<Ref<class Template>>, PrefabList);

  Ref<class Template> GetPrefab(int idx) const { return AssetAt(PrefabList, idx); }
};

}  // namespace kestrune
