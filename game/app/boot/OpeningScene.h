#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// One page of the opening: its pictures fade in one after another.
struct CutSceneImg {
  RECORD(CutSceneImg);
  FIELD(Ref<Object>, Scene);
  FIELD(std::vector<Ref<class WidgetGroup>>, Images);
};

// Tells a new player how it all began, page by page, and leads by the making of the hero to the first stage.
class OpeningScene : public Component {
  CONTENT(OpeningScene);

 public:
  // Ends the wait for the next picture.
  FIELD(Ref<class Button>, NextBtn);
  // Shows the whole page; pressed again before that has happened, the whole next one.
  FIELD(Ref<class Button>, SkipCutBtn);
  // Ends the opening.
  FIELD(Ref<class Button>, Skip);
  FIELD(std::vector<CutSceneImg>, Cutscenes);
  FIELD(Ref<Object>, Canvas);
  // Opens when the story is over.
  FIELD(Ref<class FirstCustomizePopup>, CharacterCreation);

  void StartOpeningAftertime(float time);
  void StartOpeningTutorial();
  void SkipOpeningTutorial();
  void ResetCutsceneWaitTime();
  METHOD(ResetCutsceneWaitTime);

  void OnCreate() override;

 private:
  Routine OpeningTutorialAfterTimeRoutine(float time);
  Routine OpeningAnim();
  Routine AutoAnimateCutScene(const CutSceneImg* cutScene);
  Routine Hold(bool endsForFadeAll = false);
  void ClearPages();
  void FadeInRest(const CutSceneImg& cutScene, std::size_t first);
  void SkipCut();
  void HandOver();
  static void StartGame();

  RoutineHandle openingAnimRoutine;
  float cutsceneWaitTime = 0;
  int cutSceneIdx = 0;
  bool fadeAll = false, hasTriggeredFadeAll = false, hasHandedOver = false;
};

}  // namespace kestrune
