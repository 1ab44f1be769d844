/*
 * Fills the time between the pull and the blow of a summon with two scenes: a cut-in that Reveal
 * lights up, and then the dragon's attack. The Borrowed handles are held by the routine, so the
 * fear marks last through both scenes, while the cut-in is let go between them. The waits set the
 * length of the scenes, since nothing here waits for a tween or an animation to finish.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "game/skills/hero/summons/SummonSkill.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The enemies tremble while the ancient dragon's portrait comes out of the dark; then it stomps on them.
class SummonAncientDragon : public SummonSkill {
  CONTENT(SummonAncientDragon);

 public:
  FIELD(Ref<Template>, SkeletonFearObj);
  // The easing with which the cut-in grows.
  FIELD(Curve, EaseCurve, Ease::OutCubic);

 private:
  void Announce() const override { PlaySound("SummonSkill1"); }

  Routine Present(Player& caster) const override {
    std::vector<Borrowed> fearMarks;
    for (const Ref<Player>& enemy : SectionEnemies())
      if (enemy) fearMarks.emplace_back(HangEffect(SkeletonFearObj, enemy->object, {0, -0.3f}))->SetLocalScale(0.7f);
    Borrowed cutIn = ShowCutIn();
    Reveal(*cutIn.Get());
    co_await Seconds{2.6f};

    cutIn.Release();
    const Borrowed dragon = ShowEffect(SkeletonObj, PositionOf(caster), 2.5f),
                   effect = ShowEffect(SkeletonEffectObj, PositionOf(caster), 2.5f);
    // The shake hangs on an event of the dragon's animation, so it keeps time with the stomp; the
    // effect plays its own "attack" alongside.
    FigureOf(dragon.Get()).Set("attack").OnEvent([] { ShakeCamera(3, 0.5f); });
    FigureOf(effect.Get()).Set("attack");
    co_await Seconds{3.7f};
  }

  void Reveal(const Object& cutIn) const {
    constexpr Color Black{0, 0, 0, 1}, White{1, 1, 1, 1};
    const Ref<SpriteRenderer> portrait = cutIn.Find("Portrait")->Get<SpriteRenderer>(),
                              crest = cutIn.Find("Crest")->Get<SpriteRenderer>();
    const Ref<Label> name = cutIn.Find("Portrait/Name")->Get<Label>(), call = cutIn.Find("Call")->Get<Label>();
    // Black paint leaves only outlines to see at first. The call is also transparent, so it fades
    // in instead of standing there dark.
    portrait->Color = crest->Color = name->Color = Black;
    call->Color = Black.WithAlpha(0);
    // The call takes 0.4 s and the pause 0.5 s, so the colours start at 0.9 s and end at 1.9 s.
    // The scaling joined below starts with them and ends at 2.4 s, within the 2.6 s that Present
    // waits.
    Tween reveal = Tween::Sequence()
                       .Append(Tween::Color(call, White, 0.4f))
                       .Wait(0.5f)
                       .Append(Tween::Color(portrait, White, 1))
                       .Join(Tween::Color(crest, White, 1))
                       .Join(Tween::Color(name, White, 1));
    for (const auto& [path, scale] :
         {std::pair{"Portrait", 2.4f}, {"Crest", 2.5f}, {"Light/Rays", 4}, {"Light/Halo", 4}}) {
      const Ref<Object> part = cutIn.Find(path);
      // Each part starts its growth from 1, whatever scale it had.
      part->SetLocalScale(1);
      reveal.Join(Tween::Scale(part, scale, 1.5f).Ease(EaseCurve));
    }
  }
};
REGISTER(SummonAncientDragon);

}  // namespace kestrune
