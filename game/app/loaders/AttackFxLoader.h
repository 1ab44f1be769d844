#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

// What flies and flashes in a battle, by the numbers of the character resource table. -1 stands for none.
class AttackFxLoader : public Component {
  CONTENT(AttackFxLoader);

 public:
  FIELD(std::vector<Ref<class Template>>, AttackFxList);
  FIELD(std::vector<Ref<class Template>>, ProjectileList);
  FIELD(std::vector<Ref<class Template>>, AOEList);
  FIELD(std::vector<Ref<class Template>>, ClassAttackFxList);

  Ref<class Template> GetAttackFx(int idx) const { return idx == -1 ? nullptr : AssetAt(AttackFxList, idx); }
  Ref<class Template> GetProjectile(int idx) const { return AssetAt(ProjectileList, idx); }
  Ref<class Template> GetClassFx(int idx) const { return idx == -1 ? nullptr : AssetAt(ClassAttackFxList, idx); }
};

}  // namespace kestrune
