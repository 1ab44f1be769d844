/*
 * Picks up to MaxTarget opponents inside the camera's view, then hits them in three strikes 0.8
 * seconds apart. The list is made once, so a unit that walks into view later is spared, and a
 * listed one that leaves the view is still hit. The effects stay where the targets first stood.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Three showers of arrows on a few opponents in view.
class ArrowRain : public RoutineSkill {
  CONTENT(ArrowRain);

 public:
  FIELD(Ref<Template>, Fx);
  FIELD(int, MaxTarget, 3);

 private:
  std::vector<SameUnit> GetTargets(const Player& caster) const {
    const Camera& camera = *Camera::OfWorld();
    std::vector<SameUnit> targets;
    World::Get().ForEach<Player>([&](Player& unit) {
      // Once the list is full the remaining units are passed over, so the order of the world's
      // units decides who is chosen, not their distance.
      if (std::ssize(targets) >= MaxTarget || IsSkipped(unit, &caster, Skip::OwnSide | Skip::Dead | Skip::Followers))
        return;
      const Vec2 seen = camera.WorldToViewport(PositionOf(unit));
      if (seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1) targets.emplace_back(unit);
    });
    return targets;
  }

  Routine SkillRoutine(Player& caster) const override {
    const std::vector<SameUnit> targets = GetTargets(caster);
    if (targets.empty()) co_return RetrySoon(*this, caster, 0.5f);
    IdleAfter(*this, caster, Play(caster, "win"));
    std::vector<Borrowed> showers;
    for (const SameUnit& target : targets) showers.emplace_back(ShowEffect(Fx, PositionOf(*target.Get())));
    for (int strike = 0; strike < 3; ++strike) {
      for (const SameUnit& target : targets) {
        // A target can die between strikes, so it is asked again before Get is dereferenced.
        if (!target.Alive()) continue;
        Hit(*target.Get(), caster.MaxAtkPower, caster);
        ShakeCamera(1, 0.3f);
      }
      co_await Seconds{0.8f};
    }
  }
};
REGISTER(ArrowRain);

}  // namespace kestrune
