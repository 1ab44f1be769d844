#include "game/app/places/UIFader.h"

#include <algorithm>

#include "engine/draw/Veil.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

REGISTER(UIFader);

namespace {
// Seconds before the panel appears, and between its dots.
constexpr float PanelBeat = 0.28f;
}  // namespace

void UIFader::FadeOutDiagnol(Action completeAction, float time) {
  Cover(*TransitionEffect, *FadeCanvas, time, std::move(completeAction));
}

void UIFader::FadeInDiagnol(Action completeAction, float time) {
  const auto putAway = [this] {
    FadeCanvas->Hide();
    TransitionEffect->object->Hide();
  };
  Uncover(*TransitionEffect, time, putAway, std::move(completeAction));
}

void UIFader::FadeOutStage(Action completeAction, float time, bool isPrevStage) {
  if (isPrevStage) PrevLoading->Show();
  Cover(*StageTransitionEffect, *StageFadeCanvas, time, std::move(completeAction));
}

void UIFader::FadeInStage(Action completeAction, float time) {
  Uncover(*StageTransitionEffect, time, [this] { ResetStageFading(); }, std::move(completeAction));
}

void UIFader::ResetStageFading() {
  stageLead = {};
  SetFactor(*StageTransitionEffect, 0);
  StageFadeCanvas->Hide();
  StageTransitionEffect->object->Hide();
  PrevLoading->Hide();
}

void UIFader::Cover(Veil& veil, Object& canvas, float time, Action completeAction) {
  canvas.Show();
  veil.object->Show();
  veil.object->SetLocalScale(1);
  Lead& lead = LeadOf(veil);
  lead = {.fade = ++fades, .isCovering = true};
  Fade(veil, lead.fade, 1, time, [&lead] { lead.isCovering = false; }, std::move(completeAction));
}

void UIFader::Uncover(Veil& veil, float time, std::function<void()> putAway, Action completeAction) {
  StopRoutine(panelDelay);
  FieldLoading->Hide();
  const int fade = ++fades;
  if (Lead& lead = LeadOf(veil); !lead.isCovering) {
    lead.fade = fade;
    veil.object->SetLocalScale(-1);
  }
  Fade(veil, fade, 0, time, std::move(putAway), std::move(completeAction));
}

void UIFader::Fade(Veil& veil, int fade, float to, float time, std::function<void()> atEnd, Action completeAction) {
  const auto leads = [this, &veil, fade] { return LeadOf(veil).fade == fade; };
  const auto move = [this, &veil, leads](float factor) {
    if (leads()) SetFactor(veil, factor);
  };
  Tween::To(
      this, [&veil] { return veil.Factor; }, move, to, time)
      .RealTime()
      .OnDone(this, [=]() mutable {
        if (leads()) atEnd();
        completeAction.Run();
      });
}

void UIFader::OnFrame() {
  const bool isSeen = !StageFadeCanvas->IsShown() || Root::Instance()->HUD->IsAllPopupClosed();
  if (StageTransitionEffect->IsEnabled() == isSeen) return;
  StageTransitionEffect->SetEnabled(isSeen);
  FadePanels();
}

void UIFader::SetFactor(Veil& veil, float factor) {
  veil.Factor = factor;
  FadePanels();
}

void UIFader::FadePanels() {
  // The factors at which a veil begins to cover the middle of the screen, and at which it has covered it.
  constexpr float Begun = 0.55f, Covered = 0.85f;
  const float stage = StageTransitionEffect->IsEnabled() ? StageTransitionEffect->Factor : 0;
  const float most = std::max(TransitionEffect->Factor, stage);
  Panels->Opacity = std::clamp((most - Begun) / (Covered - Begun), 0.0f, 1.0f);
}

void UIFader::SetFadingImage(const std::string& sprite, const std::string& text, bool loadGuild) {
  constexpr float CaptionHeight = -120, GuildCaptionHeight = -220;
  const bool isPrev = !loadGuild && sprite == "prevLoading", isField = !loadGuild && !isPrev;
  StopAllRoutines();
  FieldImage->object->SetShown(isField);
  GuildLoading->SetShown(loadGuild);
  PrevLoading->SetShown(isPrev);
  LoadingBar->SetShown(!isPrev);
  if (isPrev) return ShowPanel(text);
  if (isField) FieldImage->Sprite = Sprite::Find(sprite);
  Rect::Of(*FieldText->object).SetAnchoredPosition({0, loadGuild ? GuildCaptionHeight : CaptionHeight});
  panelDelay = StartRoutine(FadingTextAnim(text));
}

void UIFader::ShowPanel(const std::string& text) {
  FieldLoading->Show();
  FieldText->SetText(text);
  FieldTextDot->SetText("");
}

Routine UIFader::FadingTextAnim(std::string text) {
  co_await RealSeconds{PanelBeat};
  Root::Instance()->HUD->StageUI->DieMessage->Hide();
  ShowPanel(text);
  StartRoutine(DotAnim());
  StartRoutine(BarAnim());
}

// Nobody knows how long a load takes, so the bar only ever gets closer to its end.
Routine UIFader::BarAnim() {
  const double start = Time::RealNow();
  while (FieldLoading->IsShown()) {
    const float tenths = float(Time::RealNow() - start) * 10;
    LoadingBarFill->Fill = tenths / (tenths + 1);
    co_await NextFrame{};
  }
  LoadingBarFill->Fill = 1;
}

Routine UIFader::DotAnim() {
  for (std::size_t dots = 0; FieldLoading->IsShown(); dots = (dots + 1) % 4) {
    FieldTextDot->SetText(std::string(dots, '.'));
    co_await RealSeconds{PanelBeat};
  }
}

}  // namespace kestrune
