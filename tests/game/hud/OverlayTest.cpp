/*
 * Drives what lies over a running battle: the stage timer, the banners, the result of a match, the
 * speed and exit buttons, the opponent's sockets and the live guild boss ranks. A test sets the
 * mode and the user data, calls the overlay or presses one of its buttons, lets time pass and
 * reads the labels and the loading flag of root. Actions are followed with Note, which records a
 * word when its action runs, and Taken, which returns the recorded words and empties the record.
 * Tests that end in another window call MakeWindows first.
 */
#include "engine/draw/Veil.h"
#include "game/app/Texts.h"
#include "game/app/places/UIFader.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/InGameGuildDungeonRankItem.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/hud/StageUIFusionRuneInfo.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/hud/overlay/PVPSkillSocket.h"
#include "game/hud/overlay/StageUIRuneItem.h"
#include "game/hud/overlay/TotemIndicator.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/TwoButtonPopup.h"
#include "harness/Onlooker.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudOverlay = HudTest;

TEST_F(HudOverlay, TheCountdownRunsItsActionOnceUnlessItIsStopped) {
  // The label starts a second below the given time, so 3 begins at 00 : 02 and 61.5 at 01 : 00. A
  // part of a second runs as a whole one, which makes 61.5 last for 62 seconds.
  const std::tuple<double, const char*, float> cases[] = {{3, "00 : 02", 3}, {61.5, "01 : 00", 62}};
  for (const auto& [time, first, seconds] : cases) {
    overlay->StartStageTimer(time, Note("out"));
    EXPECT_EQ(overlay->StageTimer->Text(), first);
    Wait(seconds - 0.05f);
    // Joining the record and the label checks both at once: an action that ran too early would put
    // its word in front of the zeros.
    EXPECT_EQ(Taken() + overlay->StageTimer->Text(), "00 : 00");
    EXPECT_EQ(overlay->TimerGauge->Fill, 0);
    Wait(0.1f);
    EXPECT_EQ(Taken(), "out ");
    EXPECT_FALSE(Shown(overlay->StageTimerObj));
  }
  // A time of 0 runs its action during the call. The two starts that follow never run theirs: one
  // is dropped when the next start replaces it, the other when the timer is stopped.
  overlay->StartStageTimer(0, Note("at once"));
  overlay->StartStageTimer(1, Note("replaced"));
  overlay->StartStageTimer(1, Note("stopped"));
  overlay->StopStageTimer();
  Wait(2);
  EXPECT_EQ(Taken(), "at once ");
}

TEST_F(HudOverlay, ARotatingStageShowsTheChannelsLastStage) {
  user.CurrentStage = 4;
  overlay->UpdateStageSection(3);
  // The label joins the stage of the user and the section passed in: 4 and 3 give 43.
  EXPECT_EQ(overlay->StageSection->Text(), "STAGE 43");
  root->RemoteData->ChannelDatas = {{.ID = 1, .FinalStage = 300}, {.ID = 2, .FinalStage = 200}};
  user.IsRotatingStage = true;
  overlay->UpdateStageSection(3);
  EXPECT_TRUE(Shown(overlay->MaxStage) && !Shown(overlay->StageSection));
  EXPECT_EQ(overlay->MaxStage->Text(), "300");

  // An indicator that already shows is not handed out again, so the second request for the same
  // side gives null while the other side still has one.
  overlay->GetIndicator(true)->object->Show();
  EXPECT_TRUE(!overlay->GetIndicator(true) && overlay->GetIndicator(false));
}

TEST_F(HudOverlay, ABannerThatShowsIgnoresAnotherStartWithItsAction) {
  // With the game's time stopped the banner still has to run its action and go away, so neither
  // may depend on the time scale.
  root->SetTimeScale(0);
  overlay->ActivateClear(3, Note("first"));
  // This start comes while the first banner shows, so its action, its text and its number are all
  // dropped.
  overlay->ActivateGoldDungeonClear(4, Note("second"), 10);
  Wait(1);
  EXPECT_EQ(Taken(), "first ");
  EXPECT_EQ(overlay->ClearText->Text(), Localized(46001) + " 3");
  Wait(3.1f);
  EXPECT_FALSE(Shown(overlay->Clear));

  // The action of the fight banner comes at its end and not during the call. If a stage is loading
  // by then, the banner still goes away but the action is left out.
  for (const bool loading : {false, true}) {
    root->IsLoadingStage = loading;
    overlay->ActivateFight(Note("fight"));
    EXPECT_EQ(Taken(), "");
    Wait(1.3f);
    EXPECT_EQ(Taken(), loading ? "" : "fight ");
    EXPECT_FALSE(Shown(overlay->Fight));
  }
}

TEST_F(HudOverlay, AMatchEndsOnceWithItsScore) {
  root->Ranking = Held<Ranking>::Make();
  root->Ranking->PVPRankInfo.myData->Score = 1234;
  const std::tuple<void (StageUI::*)(Action, int), int, const char*> cases[] = {
      {&StageUI::ActivateWin, 25, "(+25)"}, {&StageUI::ActivateLose, 12, "(-12)"}, {&StageUI::ActivateLose, 0, "(0)"}};
  for (const auto& [end, points, change] : cases) {
    // Makes the next result possible; without it a row would be ignored like the second
    // ActivateWin below.
    overlay->DeactivateResultUI();
    root->SetTimeScale(2);
    // The end of the match has to stop this timer too. Its two seconds run out within the waits
    // below, yet its word is never recorded.
    overlay->StartStageTimer(2, Note("time"));
    (*overlay.*end)(Note("over"), points);
    overlay->ActivateWin(Note("again"), 1);
    // The result has set the speed back from 2 to 1, and the button must not raise it again.
    overlay->PVPAccelBtn->Press();
    EXPECT_EQ(Time::Scale(), 1);
    Wait(2.4f);
    // ActivateLose takes its points as a positive number and shows them with a minus, so 12 reads
    // (-12), while 0 has no sign.
    EXPECT_EQ(Taken() + overlay->ScoreTexts[1]->Text() + overlay->ScoreTexts[2]->Text(), std::string("1,234") + change);
    Wait(0.2f);
    EXPECT_EQ(Taken(), "over ");
  }
}

TEST_F(HudOverlay, SpeedsGoRoundAndEachModeKeepsItsOwn) {
  // Starting at mode 1, three presses go to 2, 3 and back to 1, with the scales 1.5, 2 and 1.
  for (const auto& [mode, scale] : {std::pair{2, 1.5f}, {3, 2.0f}, {1, 1.0f}}) {
    overlay->PVPAccelBtn->Press();
    EXPECT_EQ(std::pair(BattleSettings::PVPTimeScale.Get(), Time::Scale()), std::pair(mode, scale));
    EXPECT_EQ(overlay->PVPAccelMode->Sprite, SpriteNamed("ui_pvp_x" + std::to_string(mode)));
  }
  stage->IsTower = true;
  overlay->DungeonAccelBtn->Press();
  // The same button stores its mode per kind of battle: in the tower its setting moves to 2, and
  // the dungeon setting still gives the default of 1 passed to Get.
  EXPECT_EQ(std::pair(BattleSettings::TowerTimeScale.Get(1), BattleSettings::DungeonTimeScale.Get(1)), std::pair(2, 1));
  // While the game is paused a press changes neither the mode nor the scale, or it would set the
  // battle going again.
  root->SetTimeScale(0);
  overlay->DungeonAccelBtn->Press();
  EXPECT_EQ(std::pair(overlay->DungeonTimeScale, Time::Scale()), std::pair(2, 0.0f));
  // Stored settings would carry over into later tests.
  BattleSettings::PVPTimeScale.Delete();
  BattleSettings::TowerTimeScale.Delete();
}

TEST_F(HudOverlay, LeavingADungeonAsksFirstAndEndsAtItsList) {
  MakeWindows();
  user.Tutorial = Tutorial::DragonFruitDungeon;
  overlay->DungeonBtn->Press();
  EXPECT_FALSE(IsOpen(dialog));
  stage->IsDungeon = true;
  overlay->DungeonBtn->Press();
  // Going back answers the question with no, so the dungeon goes on and nothing is loaded.
  PressBack();
  EXPECT_FALSE(IsOpen(dialog) || root->IsLoadingStage);

  hud->AutoCombat = hud->IsAutoSkill = false;
  // This timer would run out while the list is being loaded. The empty record at the end proves
  // that leaving has stopped it.
  overlay->StartStageTimer(1, Note("time"));
  overlay->DungeonBtn->Press();
  dialog->TwoButtonPop->object->Find("OKBtn")->Get<Button>()->Press();
  ASSERT_TRUE(WaitFor([this] { return !root->IsLoadingStage; }));
  EXPECT_TRUE(hud->AutoCombat && hud->IsAutoSkill && content->DungeonListPopup->object->IsShownInTree());
  EXPECT_EQ(Taken(), "");
}

TEST_F(HudOverlay, EachOtherModeIsLeftForItsOwnPlace) {
  MakeWindows();
  hud->UnlockPVP(false);
  // Each row gives the mode, its exit button, the scene that follows and the window that has to be
  // open there. The guild boss leads to the village without a window, hence the null.
  const std::tuple<bool StageManager::*, Ref<Button>, const char*, const char*> cases[] = {
      {&StageManager::IsTower, overlay->DungeonBtn, "Stage", "Popup/TowerPopup"},
      {&StageManager::IsPVP, overlay->PVPExitBtn, "Stage", "Popup/PVPUI"},
      {&StageManager::IsGuildBoss, overlay->DungeonBtn, "Village", nullptr}};
  for (const auto& [mode, button, scene, lobby] : cases) {
    StageManager::Instance()->*mode = true;
    button->Press();
    // Of these, only the tower takes no ticket.
    EXPECT_EQ(Onlooker::Reads(Texts::Forfeit), mode != &StageManager::IsTower) << scene;
    dialog->TwoButtonPop->object->Find("OKBtn")->Get<Button>()->Press();
    EXPECT_TRUE(root->IsLoadingStage);
    // Leaving may also send requests, so both the loading and the connection have to come to rest
    // before the scene is read.
    ASSERT_TRUE(WaitFor([this] { return !root->IsLoadingStage && !root->HttpRequest->IsBusy(); }));
    EXPECT_EQ(root->SceneLoadManager->ActiveScene, scene);
    if (lobby) EXPECT_TRUE(content->activePopups.at(lobby)->IsShownInTree()) << lobby;
    content->CloseAllContent();
  }
}

TEST_F(HudOverlay, AFightThatIsAboutToPayCannotBeLeft) {
  StageManager& stage = *StageManager::Instance();
  for (const auto& [mode, button] :
       {std::pair{&StageManager::IsPVP, overlay->PVPExitBtn}, {&StageManager::IsGuildBoss, overlay->DungeonBtn}}) {
    stage.*mode = true;
    // Win in the row before has settled the result, so it has to be opened again.
    stage.Result = StageManager::Outcome::Open;
    button->Press();
    // The fight is won while the question is still open. A late OK must then load nothing, and a
    // new press must not even ask.
    stage.Win();
    dialog->TwoButtonPop->object->Find("OKBtn")->Get<Button>()->Press();
    EXPECT_FALSE(root->IsLoadingStage);
    button->Press();
    EXPECT_FALSE(Shown(dialog));
    stage.*mode = false;
  }
}

// The section comes from ChallengingStage, here 9, and not from RotateStage, which is cleared
// together with both flags.
TEST_F(HudOverlay, TheChallengeReturnsToTheSectionThatWasLost) {
  user.IsChallenging = user.IsRotatingStage = true;
  user.RotateStage = 2;
  user.ChallengingStage = 9;
  overlay->ChallengeStageBtn->Show();
  Tap(overlay->ChallengeStageBtn->Get<Button>());
  EXPECT_EQ(std::tuple(user.IsChallenging, user.IsRotatingStage, user.RotateStage, user.CurrentSection),
            std::tuple(false, false, 0, 9));
  EXPECT_TRUE(root->IsLoadingStage && !Shown(overlay->ChallengeStageBtn));
}

TEST_F(HudOverlay, TheNewMapLoadsTheNextStageAfterItsCountdown) {
  // Also when nobody is looking.
  hud->ActivatePowerSaveMode();
  content->object->Show();
  content->ActivateNewMapEffectPopup(*root->GameData->TableDataDic<NewMapQuestData>().begin());
  ASSERT_TRUE(WaitFor([this] { return content->NewMapEffectPopup && Shown(content->NewMapEffectPopup->LoadingText); }));
  for (int left = 5; left > 0; --left) {
    EXPECT_EQ(content->NewMapEffectPopup->LoadingText->Text(), Localized(100149, left));
    EXPECT_FALSE(root->IsLoadingStage);
    // Slightly more than a second, so that each look falls just after the number has changed; five
    // rounds make 5.1 seconds and pass the end of the countdown.
    Wait(1.02f);
  }
  EXPECT_TRUE(root->IsLoadingStage && !content->NewMapEffectPopup);
}

TEST_F(HudOverlay, AStageThatChangesBehindAWindowNeitherCoversNorClosesIt) {
  MakeWindows();
  content->object->Show();
  content->ActivateDungeon({}, false);
  root->LoadPrevStageAfterTime();
  const UIFader& fader = *root->UIFader;
  // A factor of 1 is the moment at which the transition would cover the screen, so this is when
  // the effect, the touch lock and the panels have to be found inactive.
  ASSERT_TRUE(WaitFor([&] { return fader.StageTransitionEffect->Factor == 1; }));
  EXPECT_FALSE(fader.StageTransitionEffect->IsEnabled() || TouchLock::IsOn());
  EXPECT_EQ(fader.Panels->Opacity, 0);
  ASSERT_TRUE(WaitFor([this] { return !root->IsLoadingStage; }));
  EXPECT_TRUE(IsOpen(content->DungeonListPopup));
}

TEST_F(HudOverlay, AWindowThatWasOpenUnderTheNewMapStaysOpen) {
  MakeWindows();
  content->object->Show();
  content->ActivateFarmingPopup();
  content->ActivateNewMapEffectPopup(*root->GameData->TableDataDic<NewMapQuestData>().begin());
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content->NewMapEffectPopup); }));
  // Closing the new map must not hide the parent of all windows, since the farming window under it
  // still needs it.
  content->NewMapEffectPopup->NextStageBtn->Press();
  EXPECT_TRUE(Shown(content));
}

TEST_F(HudOverlay, UnknownCardsAndRunesOfAnOpponentShowAsEmptySockets) {
  hud->SetGameUIPVPMod();
  PVPPlayerData opponent;
  opponent.HeroSkills.resize(9);
  opponent.HeroSkills[1].emplace().ID = 9999;
  opponent.HeroSkills[2].emplace().LV = 4;
  overlay->UpdateEnemyPVPSkillSocket(opponent, {});
  // The second list does not follow the order of the runes: 10003 stands first but takes level 3
  // from index 3, not the 9 from index 0. For 10005 the list of four has no entry at 5, so its
  // socket stays empty.
  overlay->UpdateEnemyRuneUI({10003, 10005, 9999, -7, 2000000000, 1, 1, 1}, {{.LV = 9}, {}, {}, {.LV = 3}});
  overlay->SetPVPEnemyPromotion(-5);
  std::string filled;
  for (const auto& socket : overlay->EnemyPVPSkills) filled += Shown(socket) ? socket->Level->Text() : "-";
  for (const auto& socket : overlay->EnemyTeamRuneItems) filled += Shown(socket->RuneImage) ? "R" : "_";
  // Five skill sockets come first: none, the unknown 9999, the card of level 4 and two without a
  // card. Six rune sockets follow, of which the first and the last are filled; the seventh and
  // eighth rune have no socket.
  EXPECT_EQ(filled, "--Lv.4--R____R");

  Tap(overlay->EnemyTeamRuneItems[1]->Button);
  EXPECT_TRUE(hud->IsAllPopupClosed());
  Tap(overlay->EnemyTeamRuneItems[0]->Button);
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content->StageUIFusionRuneInfo); }));
  const StageUIFusionRuneInfo& card = *content->StageUIFusionRuneInfo;
  EXPECT_EQ(card.Level->Text() + card.BonusStatText->Text(),
            FormatText("Lv.3+{0}%", root->GameData->GetTableDataByID<FusionRuneData>(10003)->PassiveAt(3)));
}

TEST_F(HudOverlay, ThePlayerClimbsTheLiveRanks) {
  MakeWindows();
  // The members A, B and so on get scores that fall in steps of 100, and each hit adds to the
  // player's own. With two members a hit of 150 puts the player between 200 and 100, but the rank
  // reads - until a second hit. An equal score does not pass: 100 against the 100 of E stays out
  // of the five rows. Fractions are cut, so 12.9 shows as 12.
  const struct {
    int members;
    std::vector<double> hits;
    const char* rows;
  } cases[] = {{0, {12.9}, "me 12, | 1"},
               {2, {150}, "A 200, me 150, B 100, | -"},
               {2, {150, 1}, "A 200, me 151, B 100, | 2"},
               {5, {100}, "A 500, B 400, C 300, D 200, E 100, | -"},
               {6, {100, 5e9, 1}, "me 5,000,000,101, A 600, B 500, C 400, D 300, | 1"}};
  GuildBossPopup& lobby = *content->GuildBossPopup;
  for (const auto& [members, hits, expected] : cases) {
    lobby.RankDatas.clear();
    for (int i = 0; i < members; ++i)
      lobby.RankDatas.push_back(Held<GuildDungeonRankData>::Make(
          GuildDungeonRankData{std::string(1, char('A' + i)), 100.0 * (members - i), i + 1}));
    *lobby.MyRankData = {"me", 0, 0};
    overlay->InitGuildBossRankItems();
    for (const double hit : hits) overlay->UpdateMyGuildBossScore(hit);
    Step();
    std::string rows;
    for (const auto& row : overlay->GuildDungeonRankItems)
      if (Shown(row)) rows += row->NickName->Text() + " " + row->Score->Text() + ", ";
    EXPECT_EQ(rows + "| " + overlay->MyRankItem->Rank->Text(), expected);
    EXPECT_EQ(overlay->MyGuildDungeonScore->Text(), FormatText("{0:N0}", lobby.MyRankData->Score));
  }
}

}  // namespace

}  // namespace kestrune
