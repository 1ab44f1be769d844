#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct DragonStats;

// All stats of the own hero, or of another player's.
class HeroStatPopup : public ContentWindow {
  CONTENT(HeroStatPopup);

 public:
  FIELD(Ref<class Label>, ATK);
  FIELD(Ref<class Label>, HP);
  FIELD(Ref<class Label>, DEF);
  FIELD(Ref<class Label>, CRI);
  FIELD(Ref<class Label>, CRIDamage);
  FIELD(Ref<class Label>, Avoidance);
  FIELD(Ref<class Label>, Accuracy);
  FIELD(Ref<class Label>, SkillDamage);
  FIELD(Ref<class Label>, BossDamage);

  FIELD(Ref<class Label>, DragonATK);
  FIELD(Ref<class Label>, DragonHP);
  FIELD(Ref<class Label>, DragonDEF);
  FIELD(Ref<class Label>, DragonCRI);
  FIELD(Ref<class Label>, DragonAvoidnace);
  FIELD(Ref<class Label>, DragonAccuracy);

  FIELD(Ref<class Label>, PVPATK);
  FIELD(Ref<class Label>, PVPHP);
  FIELD(Ref<class Label>, PVPDEF);
  FIELD(Ref<class Label>, PVPCRIDamage);
  FIELD(Ref<class Label>, PVPAvoidnace);
  FIELD(Ref<class Label>, PVPSkillDmg);
  // What the dragon sword's training adds in the arena. Each lies in a row that is hidden for other players.
  FIELD(Ref<class Label>, PVPATK_NORMAL);
  FIELD(Ref<class Label>, PVPHP_NORMAL);
  FIELD(Ref<class Label>, PVPDEF_NORMAL);

  void Initialize();
  // `stats` has the order in which Root::UpdatePlayerStat writes them.
  void Initialize(const std::vector<double>& stats, const DragonStats& dragon);

 private:
  void Close() override;
  void UpdateStat(const std::vector<double>& stats, bool isOwn);
  void UpdateDragonstat(const DragonStats& dragon);
};

}  // namespace kestrune
