// Coins and rubies that fly to the top bar, and the gain that rises beside their counter.
#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/HUD.h"
#include "game/hud/effects/UICoinEffect.h"
#include "game/ui/Figures.h"

namespace kestrune {

namespace {

constexpr int IconsInABurst = 18;

Routine BurstRoutine(Ref<HUD> hud, Ref<Template> kind, Ref<Object> counter, void (UICoinEffect::*setLast)(double),
                     double amount) {
  Root::Instance()->SFXManager->PlaySFX("Coin", 0.7f);
  const Vec3 source = hud->CoinEffectTransform->WorldPosition();
  std::vector<Ref<UICoinEffect>> icons;
  for (int i = 0; i < IconsInABurst; ++i) {
    const auto icon = PersistentPool::Instance()->GetObject<UICoinEffect>(kind, hud->AllContent.Get());
    icon->object->SetWorldPosition(source);
    icon->object->SetLocalScale(1);
    icon->Particle->Hide();
    icons.push_back(icon);
    hud->PersistentEffectList.push_back(icon->object);
    Tween::Jump(icon, source + Vec3{Random::Between(-2.0f, 5.0f), 2.5f, 0}, 1, 0.5f).RealTime();
  }
  co_await RealSeconds{0.4f};
  for (const Ref<UICoinEffect>& icon : icons) {
    // When the player has left the place, the icons are back in their pool already.
    if (!icon->object->IsShown()) co_return;
    icon->Particle->Show();
    icon->SetTarget(counter);
    if (icon == icons.back()) (*icon.*setLast)(amount);
    co_await RealSeconds{0.04f};
  }
}

void ShowGain(Ref<Label> text, Ref<Skeleton> sparkle, float x, double amount) {
  const Ref<Rect> rect = text->Get<Rect>();
  Tween::KillOn(text);
  text->SetText("+" + GameUtilities::Number::Convert(amount));
  rect->SetAnchoredPosition({x, 0});
  text->Color = {1, 1, 1, 0};
  text->object->Show();
  Restart(*sparkle, "gold").OnComplete(text.Get(), [=] {
    sparkle->object->Hide();
    Tween::Sequence()
        .Append(Tween::Fade(text, 1, 0.8f))
        .Join(Tween::MoveAnchoredY(rect, 28, 0.8f))
        .Wait(0.5f)
        .RealTime()
        .OnDone(text.Get(), [text] { text->object->Hide(); });
  });
}

}  // namespace

void HUD::ActivateCoinEffect(double amount) {
  StartRoutine(BurstRoutine(this, CoinEffect, GoldIcon, &UICoinEffect::SetLastGold, amount));
}

void HUD::ActivateDiaEffect(std::int64_t dia) {
  StartRoutine(BurstRoutine(this, RubyEffect, DiaIcon, &UICoinEffect::SetLastRuby, double(dia)));
}

void HUD::ActivateGoldPlus(double amount) {
  ShowGain(GoldPlus, GoldPlusEffect, 16, amount);
}

void HUD::ActivateRubyPlus(double amount) {
  ShowGain(RubyPlus, RubyPlusEffect, 40, amount);
}

void HUD::RestoreUIEffectToPool() {
  for (const Ref<Object>& effect : std::exchange(PersistentEffectList, {})) PersistentPool::Instance()->Restore(effect);
}

}  // namespace kestrune
