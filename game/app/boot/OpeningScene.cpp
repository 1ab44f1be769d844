#include "game/app/boot/OpeningScene.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/growth/hero/costumes/FirstCustomizePopup.h"
#include "game/hud/HUD.h"
#include "game/quests/TutorialSystem.h"
#include "game/state/SaveManager.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(OpeningScene);

namespace {
constexpr float FadeSeconds = 0.5f, HoldSeconds = 1.5f;
}  // namespace

void OpeningScene::OnCreate() {
  Skip->OnClick.Add(this, &OpeningScene::SkipOpeningTutorial);
  NextBtn->OnClick.Add(this, [this] { cutsceneWaitTime = 0; });
  SkipCutBtn->OnClick.Add(this, &OpeningScene::SkipCut);
}

void OpeningScene::StartOpeningAftertime(float time) {
  openingAnimRoutine = StartRoutine(OpeningTutorialAfterTimeRoutine(time));
}

Routine OpeningScene::OpeningTutorialAfterTimeRoutine(float time) {
  co_await Seconds{time};
  co_await OpeningAnim();
}

void OpeningScene::StartOpeningTutorial() {
  // The page that was playing is a part of the sequence, and ends with it.
  StopRoutine(openingAnimRoutine);
  openingAnimRoutine = StartRoutine(OpeningAnim());
}

Routine OpeningScene::OpeningAnim() {
  for (; cutSceneIdx < int(Cutscenes.size()); ++cutSceneIdx) co_await AutoAnimateCutScene(&Cutscenes[cutSceneIdx]);
  HandOver();
}

Routine OpeningScene::AutoAnimateCutScene(const CutSceneImg* cutScene) {
  ClearPages();
  cutScene->Scene->Show();
  if (cutScene->Images.empty()) co_return;
  Tween::Fade(cutScene->Images[0], 1, FadeSeconds);
  co_await Hold(true);
  if (fadeAll) {
    FadeInRest(*cutScene, 1);
    co_await Hold();
  }
  for (std::size_t i = 1; i < cutScene->Images.size(); ++i) {
    if (fadeAll) {
      FadeInRest(*cutScene, i);
      co_await Hold();
      co_return;
    }
    Tween::Fade(cutScene->Images[i], 1, FadeSeconds);
    co_await Hold();
  }
  hasTriggeredFadeAll = false;
}

void OpeningScene::ResetCutsceneWaitTime() {
  cutsceneWaitTime = HoldSeconds;
}

Routine OpeningScene::Hold(bool endsForFadeAll) {
  ResetCutsceneWaitTime();
  while (cutsceneWaitTime > 0 && !(endsForFadeAll && fadeAll)) {
    co_await NextFrame{};
    // Nobody can follow the story behind a message.
    const HUD& hud = *Root::Instance()->HUD;
    if (!IsOpen(hud.UIPopupWindow) && !IsOpen(hud.ConnectionLost)) cutsceneWaitTime -= Time::Delta();
  }
}

void OpeningScene::ClearPages() {
  for (const CutSceneImg& page : Cutscenes) {
    page.Scene->Hide();
    for (const Ref<WidgetGroup>& picture : page.Images) {
      Tween::KillOn(picture);
      picture->Opacity = 0;
    }
  }
}

void OpeningScene::FadeInRest(const CutSceneImg& cutScene, std::size_t first) {
  fadeAll = hasTriggeredFadeAll = false;
  for (std::size_t i = first; i < cutScene.Images.size(); ++i)
    if (cutScene.Images[i]->Opacity <= 0) Tween::Fade(cutScene.Images[i], 1, FadeSeconds);
}

void OpeningScene::SkipCut() {
  if (cutSceneIdx >= int(Cutscenes.size())) return SkipOpeningTutorial();
  fadeAll = true;
  if (!std::exchange(hasTriggeredFadeAll, true)) return;
  ++cutSceneIdx;
  StartOpeningTutorial();
}

void OpeningScene::SkipOpeningTutorial() {
  StopRoutine(openingAnimRoutine);
  HandOver();
}

void OpeningScene::HandOver() {
  if (std::exchange(hasHandedOver, true)) return;
  Root& root = *Root::Instance();
  Canvas->Hide();
  root.TutorialSystem->DeactivateTutorialElements();
  CharacterCreation->OnCreated = &OpeningScene::StartGame;
  CharacterCreation->object->Show();
}

void OpeningScene::StartGame() {
  Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->BaseCustomSet, true, UserData::DataType::UserInfo);
  root.SaveManger->Save();
  root.StartAutoSave();
  root.LoadStage(false, false);
}

}  // namespace kestrune
