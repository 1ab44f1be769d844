/*
 * Shows a cut-in for 0.6 + 1.7 = 2.3 s and then the dragon with its beam for 2.2 s, after which
 * the base class deals the blow. The portrait stays hidden at first, so the call appears alone.
 */
#include "engine/draw/Screen.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "game/skills/hero/summons/SummonSkill.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A dragon sweeps across the screen, and then burns the field with its beam.
class SummonDragonLaser : public SummonSkill {
  CONTENT(SummonDragonLaser);

 private:
  Routine Present(Player& caster) const override {
    constexpr float Burning = 2.2f, Smouldering = 3;
    Borrowed cutIn = ShowCutIn();
    const Ref<Object> portrait = cutIn->Find("Portrait");
    const Ref<Label> call = cutIn->Find("Call")->Get<Label>();
    portrait->Hide();
    call->Color = {0, 0, 0, 1};
    Tween::Color(call, {1, 1, 1, 1}, 0.4f);
    co_await Seconds{0.6f};

    portrait->Show();
    // Grows with the screen's width to height ratio: about 8.2 at 16:9 and 6.2 at 4:3.
    portrait->SetLocalScale(2.6f * (16 / 9.0f) * Screen::Size().x / Screen::Size().y);
    FigureOf(portrait).Set("animation");
    PlaySound("SummonSkill2");
    co_await Seconds{1.7f};

    cutIn.Release();
    const Borrowed dragon = ShowEffect(SkeletonObj, PositionOf(caster), 2.4f);
    // Not borrowed, because it has to outlast this routine.
    const Ref<Object> effect = ShowEffect(SkeletonEffectObj, PositionOf(caster), 2.4f);
    FigureOf(dragon.Get()).Set("laser");
    FigureOf(effect).Set("shadow");
    // 2.2 + 0.62 + 3 = 5.82 s, so it stays through the blow and 3 s beyond.
    ReturnAfter(effect, Burning + AfterBlowSeconds + Smouldering);
    ShakeCamera(3, Burning);
    co_await Seconds{Burning};
  }
};
REGISTER(SummonDragonLaser);

}  // namespace kestrune
