/*
 * Fills a game with quest progress and takes pictures of the quest windows, the quest bar and the
 * guide. The windows are all made first, then the progress is written, and only then are they
 * opened one after another, so that they have something to show. The same round runs in the
 * default language and in Korean.
 */
#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/Quest.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardWindow.h"
#include "harness/AllWindows.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

Routine ShowWindows(Tour& tour, int language) {
  const Ref<Root> root = RunningGame::Start(language);
  AllWindows::Make();
  co_await Until{AllWindows::AreMade};
  SaveManager::SetValue(root->UserData->Tutorial, Tutorial::EquipmentBox, UserData::DataType::Quest);
  SaveManager::SetValue(root->UserData->WeeklyQuestDay, 3, UserData::DataType::WeeklyQuest);
  root->AddWeeklyQuestProgress(WeeklyQuestType::Login, 3);
  root->AddWeeklyQuestProgress(WeeklyQuestType::UseTotem, 4);
  root->SetNewMapQuestProgress(NewMapQuestType::Stage, 12);
  // Covers the kinds numbered 0 to 7 by casting the number, so the loop depends on the order of
  // DailyQuestType.
  for (int kind = 0; kind < 8; ++kind) root->AddDailyQuestProgress(DailyQuestType(kind), 12);

  ContentUI& content = ContentUI::Instance();
  const std::pair<std::string_view, void (ContentUI::*)()> windows[] = {
      {"seven days", &ContentUI::ActivateWeeklyQuest},
      {"chapters", &ContentUI::ActivateNewMap},
      {"the road ahead", &ContentUI::ActivateTutorialQuest},
      {"daily", &ContentUI::ActivateDailyQuest}};
  for (const auto& [name, open] : windows) {
    // Closes the window of the turn before, so that each picture shows one window; the content
    // object is then shown again before the next is opened.
    content.CloseAllContent();
    content.object->Show();
    (content.*open)();
    co_await Until{AllWindows::AreMade};
    co_await Seconds{0.6f};
    tour.Picture(name);
  }
  // This relies on the daily window being last in the list above, as it is the one still open. The
  // rewards bring up a window of their own, which has to be closed before the picture.
  content.DailyQuestPopup->GetAllItems();
  co_await Seconds{2};
  root->HUD->RewardWindow->CloseBtn->Press();
  co_await Seconds{2};
  tour.Picture("daily, claimed");
}

}  // namespace

WALK(QuestsWindows) {
  co_await ShowWindows(tour, RunningGame::DefaultLanguage);
}

WALK(QuestsWindowsInKorean) {
  co_await ShowWindows(tour, RunningGame::Korean);
}

WALK(QuestsBarAndGuide) {
  const Ref<Root> root = RunningGame::Start();
  // Set by hand and before the HUD is initialized; no stage is loaded in this walk.
  root->SceneLoadManager->ActiveScene = "Stage";
  HUD& hud = *root->HUD;
  hud.AllContent->Show();
  hud.Initialize();
  hud.Quest->ShowSavedQuest();
  hud.Quest->AddProgress(QuestType::KillEnemy, 8);
  co_await Seconds{0.5f};
  tour.Picture("under way");
  hud.Quest->AddProgress(QuestType::KillEnemy, 100);
  co_await Seconds{0.5f};
  tour.Picture("complete");
  root->TutorialUI->ActivateNPC(Localized(100552));
  root->TutorialUI->ActivateHand("on", hud.HeroButton->object, {}, true, false, true);
  co_await Seconds{1.2f};
  tour.Picture("guided");
}

}  // namespace kestrune
