#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// Covers the screen while the place changes: a diagonal veil, another one for the way from stage to stage, and a panel
// that names the place. All of it keeps to real time. A fade "out" covers the screen, a fade "in" uncovers it.
class UIFader : public Component {
  CONTENT(UIFader);

 public:
  FIELD(Ref<class Veil>, TransitionEffect);
  FIELD(Ref<Object>, FadeCanvas);
  FIELD(Ref<Object>, StageFadeCanvas);
  FIELD(Ref<class Veil>, StageTransitionEffect);
  FIELD(Ref<Object>, FieldLoading);
  FIELD(Ref<Object>, GuildLoading);
  FIELD(Ref<Object>, PrevLoading);
  FIELD(Ref<class Image>, FieldImage);
  FIELD(Ref<class Label>, FieldText);
  FIELD(Ref<class Label>, FieldTextDot);
  FIELD(Ref<Object>, LoadingBar);
  FIELD(Ref<class Image>, LoadingBarFill);
  // All that lies on the veils; it comes and goes with them.
  FIELD(Ref<class WidgetGroup>, Panels);

  void FadeOutDiagnol(Action completeAction, float time);
  void FadeInDiagnol(Action completeAction, float time);
  void FadeOutStage(Action completeAction, float time, bool isPrevStage);
  void FadeInStage(Action completeAction, float time);
  // Takes the stage veil away at once.
  void ResetStageFading();
  // The stage veil hides the battle, not the window in which the player is: it is not drawn while one is open.
  void OnFrame() override;

  // Says what is shown while the screen is covered. The sprite "prevLoading" stands for the way back to the previous
  // stage, which has no bar.
  void SetFadingImage(const std::string& sprite, const std::string& text, bool loadGuild);

 private:
  // Fades may overlap, and each runs its action at its time, but only one moves the veil: the latest that covers, or
  // else the latest that uncovers. So a scene never changes in sight.
  struct Lead {
    int fade = 0;
    bool isCovering = false;
  };

  void Cover(Veil& veil, Object& canvas, float time, Action completeAction);
  // `putAway` is left out when another fade has taken the veil.
  void Uncover(Veil& veil, float time, std::function<void()> putAway, Action completeAction);
  void Fade(Veil& veil, int fade, float to, float time, std::function<void()> atEnd, Action completeAction);
  Lead& LeadOf(const Veil& veil) { return &veil == TransitionEffect.Get() ? diagonalLead : stageLead; }
  void SetFactor(Veil& veil, float factor);
  void FadePanels();

  Routine FadingTextAnim(std::string text);
  Routine BarAnim();
  Routine DotAnim();
  void ShowPanel(const std::string& text);

  Lead diagonalLead, stageLead;
  int fades = 0;
  RoutineHandle panelDelay;
};

}  // namespace kestrune
