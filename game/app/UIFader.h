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

  void FadeOutDiagnol(Action completeAction, float time);
  void FadeInDiagnol(Action completeAction, float time);
  void FadeOutStage(Action completeAction, float time, bool isPrevStage);
  void FadeInStage(Action completeAction, float time);
  // Takes the stage veil away at once.
  void ResetStageFading();

  // Says what is shown while the screen is covered. The sprite "prevLoading" stands for the way back to the previous
  // stage, which has no bar.
  void SetFadingImage(const std::string& sprite, const std::string& text, bool loadGuild);

 private:
  void Cover(Veil& veil, Object& canvas, float time, Action completeAction);
  void Uncover(Veil& veil, float time, Action completeAction);
  Routine FadingTextAnim(std::string text);
  Routine DotAnim();
  void Caption(const std::string& text);
};

}  // namespace kestrune
