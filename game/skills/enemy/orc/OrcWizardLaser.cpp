/*
 * Picks one of four formations and sends out its two halves, SummonWaitTime apart, by spawning
 * clones that travel to a border and fire by themselves. The caster goes back to idle right after
 * the second half, without waiting for the lasers. One damage roll is shared by both halves.
 */
#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/skills/enemy/orc/OrcWizardClone.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Two rows of three clones go to the edges of the section and fire across it.
class OrcWizardLaser : public RoutineSkill {
  CONTENT(OrcWizardLaser);

 public:
  FIELD(Ref<Template>, CloneObj);
  FIELD(float, DmgRate, 200);
  FIELD(float, CloneMoveTime, 1);
  FIELD(float, SummonWaitTime, 2);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  enum Edge { Left, Right };
  enum Rows { Top, Bottom };
  struct Half {
    Edge edge;
    Rows rows;
    int firstRow;
  };
  // Where both halves use one edge, the second starts at row 3, so its clones stand below the
  // first three. On opposite edges both start at row 0, one counted from the top and one from the
  // bottom.
  static constexpr Half Formations[4][2] = {{{Left, Top, 0}, {Left, Top, 3}},
                                            {{Left, Top, 0}, {Right, Bottom, 0}},
                                            {{Right, Top, 0}, {Left, Bottom, 0}},
                                            {{Right, Top, 0}, {Right, Top, 3}}};

  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster) || !StageManager::Instance()->CurrentSection()) co_return ReturnToIdle(caster, false);
    Speak(caster, Shouts::Burn);
    Play(caster, "skill_ready", true);
    // The valid indices of Formations are 0 to 3.
    const auto& [first, second] = Formations[Random::Range(0, 4)];
    const double damage = RollAttack(caster, GetDamageRate());
    SendOut(caster, first, damage);
    co_await Seconds{SummonWaitTime};
    SendOut(caster, second, damage);
    ReturnToIdle(caster, false);
  }

  void SendOut(Player& caster, Half half, double damage) const {
    const StageSection& section = *StageManager::Instance()->CurrentSection();
    const float x = half.edge == Left ? section.BorderLeft->WorldPosition().x + 3.5f
                                      : section.BorderRight->WorldPosition().x - 3.5f;
    for (int k = half.firstRow; k < half.firstRow + 3; ++k) {
      // Rows are 5 units apart. From the top, row 0 lies 9.6 below the border and row 5 lies 34.6
      // below; from the bottom, rows 0 to 2 lie 10, 15 and 20 above.
      const float y = half.rows == Top ? section.BorderUp->WorldPosition().y - 9.6f - 5 * float(k)
                                       : section.BoderDown->WorldPosition().y + 10 + 5 * float(k);
      // A low field, as a tower floor, has no room for the last rows.
      if (y < section.BoderDown->WorldPosition().y || y > section.BorderUp->WorldPosition().y) continue;
      OrcWizardClone& clone = *Spawn<OrcWizardClone>(CloneObj, PositionOf(caster));
      Tween::Move(clone.object, {x, y}, CloneMoveTime);
      // The clone was spawned at the caster's position, so a point one unit to the right of it
      // turns the clone right, into the section.
      clone.LookAtTargetPos(PositionOf(caster) + Vec3(half.edge == Left ? 1 : -1, 0));
      // The wait equals the travel time, so the warning begins on arrival.
      clone.DoLaser(&caster, damage, CloneMoveTime);
    }
  }
};
REGISTER(OrcWizardLaser);

}  // namespace kestrune
