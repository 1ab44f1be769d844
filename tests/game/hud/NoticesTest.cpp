/*
 * Checks which dots the HUD shows on its buttons for a given state of the player. The first test
 * runs a table whose rows name a check, the step and level from which it may light a dot, and the
 * change to the user data that lights it. The others cover what needs a second check, a request,
 * an open window or a device setting. The tests write to user or root first, then run what updates
 * the dots, often let a frame pass with Step, and read the dots last.
 */
#include "engine/net/ScriptedTransport.h"
#include "game/app/device/AppInfo.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/FarmTableData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/quests/events/RoulettePopup.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudNotices = HudTest;
using Dot = Ref<Object> HUD::*;

// Pointers to members let a row name a check and its dots without a HUD at hand, so the buttons
// below can be constexpr. A button without a second dot leaves fresh null, which has to be tested
// before it is followed.
struct DottedButton {
  void (HUD::*check)();
  Dot red, fresh = nullptr;
};
// Two entries cannot be guessed from their names: the new dot of Town is VillageNewDot, and the
// dots of Arena are set by CheckPVPTimer.
constexpr DottedButton Summon{&HUD::CheckSummonNotice, &HUD::SummonNotice, &HUD::SummonNewDot},
    Dragons{&HUD::CheckDragonNotice, &HUD::DragonNotice, &HUD::DragonNewDot},
    Dungeon{&HUD::CheckDungeonNotice, &HUD::DungeonNotice, &HUD::DungeonNewDot},
    Town{&HUD::CheckTownNotice, &HUD::TownNotice, &HUD::VillageNewDot},
    Guild{&HUD::CheckGuildNotice, &HUD::GuildNotice, &HUD::GuildNewDot},
    Tower{&HUD::CheckTowerNotice, &HUD::TowerNotice, &HUD::TowerNewDot},
    Boss{&HUD::CheckWorldBossNotice, &HUD::WorldBossNotice, &HUD::WorldBossNewDot},
    Arena{&HUD::CheckPVPTimer, &HUD::PVPNotice, &HUD::ArenaNewDot}, Shop{&HUD::CheckShopNotice, &HUD::ShopNotice},
    Box{&HUD::CheckEquipmentBoxNotice, &HUD::EquipmentBoxNotice}, Loot{&HUD::CheckFarmingNotice, &HUD::FarmingNotice},
    Ranks{&HUD::CheckStageRankRubyNotice, &HUD::StageRankRubyNotice},
    Story{&HUD::CheckNewMapQuestNotice, &HUD::NewMapQuestNotice},
    Daily{&HUD::CheckDailyQuestNotice, &HUD::DailyQuestNotice},
    Weekly{&HUD::CheckWeeklyQuestNotice, &HUD::WeeklyQuestNotice};

// Nothing to spend and nothing to claim.
void LeaveNothingToDo(UserData& user) {
// CURRENCIES expands ASSET for its entries and only Field is used here, so a currency added to
// that list is emptied without a change in this function.
#define ASSET(Grant, Name, Field, Type, Start) user.Field = 0;
  CURRENCIES(ASSET)
#undef ASSET
  user.FishingTicket = user.CookTicket = 0;
  // These fields tell what was already taken: 1 means the free draw is gone and 0 means it waits,
  // which is why the free pack row below sets 0.
  user.PackFree = user.EventPackFree = user.CostumeFree = user.JewelFree = user.RuneFree = 1;
  user.SRankFree = user.KRankFree = user.NewMapFree = 1;
  user.ContNewDic.clear();
  // The time is text and lies far ahead, so the dragons are still resting; the row for the rested
  // dragon puts "0" there instead.
  for (TripDragon& dragon : user.TripDragonList) dragon.RestTime = "9999999999";
}

// Each row proves that its dot is dark with nothing to do, shows at its threshold and is dark one
// below it. For the key 4 row, step 23 shows red and step 22 nothing; for the boss key row, level
// 45 shows red and level 44 nothing.
TEST_F(HudNotices, EachDotShowsFromItsStepAndLevelOn) {
  const struct {
    const char* name;
    DottedButton button;
    // The first step and level at which the dot shows.
    int step, level;
    void (*arrange)(UserData&);
    // Holds all dots that show, joined as text. A row that expects "new" therefore also demands a
    // dark red dot, as in the new summon row, where a skill ticket is there to spend as well.
    const char* dot = "red";
  } cases[] = {
      {"skill ticket", Summon, 9, 1, [](UserData& u) { u.SkillTicket = 1; }},
      {"relic ticket", Summon, 0, 55, [](UserData& u) { u.RelicTicket = 1; }},
      {"new summon", Summon, 0, 1, [](UserData& u) { u.SkillTicket = u.ContNewDic["RelicSummon"] = true; }, "new"},
      {"fruit", Dragons, 10, 1, [](UserData& u) { u.DragonFruit = 1; }},
      {"sword ready", Dragons, 19, 1, [](UserData& u) { u.DragonSwordStat.assign(5, 1); }},
      {"sword timer", Dragons, 19, 1, [](UserData& u) { u.AccelerateTicket = 1, u.SwordLevelUpTime = "9999999999"; }},
      {"spare rune", Dragons, 22, 1, [](UserData& u) { u.DragonSwordRuneDict[1] = 1; }},
      {"new sword", Dragons, 0, 1, [](UserData& u) { u.ContNewDic["DragonSword"] = true; }, "new"},
      {"key 1", Dungeon, 10, 1, [](UserData& u) { u.DungeonTicket1 = 1, u.ContNewDic["Dungeon"] = false; }},
      {"key 5", Dungeon, 12, 1, [](UserData& u) { u.DungeonTicket5 = 1; }},
      {"key 2", Dungeon, 18, 1, [](UserData& u) { u.DungeonTicket2 = 1; }},
      {"key 3", Dungeon, 20, 1, [](UserData& u) { u.DungeonTicket3 = 1; }},
      {"key 4", Dungeon, 23, 1, [](UserData& u) { u.DungeonTicket4 = 1; }},
      {"lumberyard", Town, 25, 1, [](UserData& u) { u.LumberyTicket = 1; }},
      {"animal", Town, 28, 1, [](UserData& u) { u.AnimalCoin = 1; }},
      {"farm building", Town, 28, 1, [](UserData& u) { u.FarmHammer = 100000; }},
      {"temple", Town, 30, 1, [](UserData& u) { u.DragonCrops = 240; }},
      {"fishing", Town, 0, 40, [](UserData& u) { u.FishingTicket = 1; }},
      {"restaurant", Town, 0, 60, [](UserData& u) { u.CookTicket = 1, u.Ingredients.assign(5, 1); }},
      {"hungry animal", Town, 0, 1, [](UserData& u) { u.AnimalDatas = {{}}; }},
      {"dragon back", Town, 0, 1, [](UserData& u) { u.TripDragonList.at(0).Region = 0, u.HasEventDragon = {1, 1}; }},
      {"dragon rested", Town, 0, 1,
       [](UserData& u) { u.TripDragonList.at(0).RestTime = "0", u.HasEventDragon = {1, 1}; }},
      {"new lab", Town, 0, 1, [](UserData& u) { u.ContNewDic["Lab"] = true; }, "new"},
      {"donation", Guild, 24, 1, [](UserData& u) { u.Dia = 100, u.GuildDonate = 4; }},
      {"guild shop", Guild, 24, 1, [](UserData& u) { u.GuildCoin = 1000000; }},
      {"new guild", Guild, 24, 1, [](UserData& u) { u.ContNewDic["Guild"] = true; }, "new"},
      {"tower shop", Tower, 0, 50, [](UserData& u) { u.TowerCoin = 1000000; }},
      {"new tower", Tower, 0, 1, [](UserData& u) { u.ContNewDic["Tower"] = true; }, "new"},
      {"boss key", Boss, 0, 45, [](UserData& u) { u.WorldBossTicket = 1; }},
      {"new boss", Boss, 0, 45, [](UserData& u) { u.WorldBossTicket = u.ContNewDic["WorldBoss"] = true; }, "new"},
      {"arena ticket", Arena, 0, 30, [](UserData& u) { u.PVPTicket = 1; }},
      {"new arena", Arena, 0, 30, [](UserData& u) { u.PVPTicket = u.ContNewDic["PVP"] = true; }, "new"},
      {"free pack", Shop, 9, 1, [](UserData& u) { u.PackFree = 0; }},
      {"free costume", Shop, 14, 1, [](UserData& u) { u.CostumeFree = 0; }},
      {"tears", Shop, 22, 1, [](UserData& u) { u.DragonTear = 100; }},
      {"jewel key", Shop, 32, 1, [](UserData& u) { u.JewelKey2 = 1; }},
      {"boxes", Box, 6, 1, [](UserData& u) { u.ItemBox = 1; }},
      {"box level", Box, 7, 1, [](UserData& u) { u.Gold = 1e12; }},
      {"slot level", Box, 32, 1, [](UserData& u) { u.EquipmentDia = 1000000, u.CurrentStage = 99; }},
      {"loot", Loot, 3, 1, [](UserData& u) { u.DroppedItemList[Item::Gold] = 1; }},
      {"rank gift", Ranks, 0, 1, [](UserData& u) { u.KRankFree = 0; }},
      {"chapter done", Story, 0, 1, [](UserData& u) { u.NewMapQuest.at(0).ProgressValue = 100000; }},
      {"daily done", Daily, 0, 1, [](UserData& u) { u.DailyQuestDic.begin()->second.Progress = 100000; }},
      {"weekly done", Weekly, 0, 1, [](UserData& u) { u.WeeklyQuestDic.begin()->second.Progress = 100000; }}};

  hud->UnlockTown(false);
  root->GuildInfo->MyGuildData->id = 7;
  LeaveNothingToDo(user);
  // Taken once everything is emptied; assigning it back for each row keeps the change of one row
  // out of the next.
  const UserData idle = user;
  for (const auto& rule : cases) {
    SCOPED_TRACE(rule.name);
    const auto dotAt = [&](int step, int level) -> std::string {
      user.Tutorial = Tutorial(step);
      user.PlayerLevel = level;
      (*hud.*rule.button.check)();
      Step();
      return std::string(Shown(*hud.*rule.button.red) ? "red" : "") +
             (rule.button.fresh && Shown(*hud.*rule.button.fresh) ? "new" : "");
    };
    user = idle;
    // Step 32 and level 60 are the highest thresholds in the table, so no dot is dark here merely
    // because its row is still locked.
    EXPECT_EQ(dotAt(32, 60), "");
    rule.arrange(user);
    EXPECT_EQ(dotAt(rule.step, rule.level), rule.dot);
    // Step 0 and level 1 stand for no threshold, with nothing below them to try. The relic ticket
    // row, with step 0 and level 55, is tried below its threshold only at level 54.
    if (rule.step > 0) EXPECT_EQ(dotAt(rule.step - 1, rule.level), "");
    if (rule.level > 1) EXPECT_EQ(dotAt(rule.step, rule.level - 1), "");
  }
}

// The check that shows the new dot also uses up the flag, so two calls of CheckSummonNotice differ
// from one: the second puts the red dot in its place.
TEST_F(HudNotices, TheSkillSummonIsNewForOneCheck) {
  user.Tutorial = Tutorial::Pet;
  root->SetContentNew("SkillSummon", true);
  hud->CheckSummonNotice();
  EXPECT_TRUE(Shown(hud->SummonNewDot) && !Shown(hud->SummonNotice));
  hud->CheckSummonNotice();
  EXPECT_TRUE(!Shown(hud->SummonNewDot) && Shown(hud->SummonNotice));
}

// With all quest rewards taken, only the rewards for points can light the dot. The fifth one
// decides: once it is taken the dot goes dark, although the sixth entry is still false.
TEST_F(HudNotices, DailyPointsCountUpToAHundred) {
  for (auto& [id, quest] : user.DailyQuestDic) quest.GetReward = true;
  for (const bool lastTaken : {false, true}) {
    user.DailyQuestPointRewardGet = {true, true, true, true, lastTaken, false};
    hud->CheckDailyQuestNotice();
    Step();
    EXPECT_EQ(Shown(hud->DailyQuestNotice), !lastTaken);
  }
}

TEST_F(HudNotices, TheGuideButtonGoesWithItsLastReward) {
  user.Tutorial = Tutorial::EquipmentSlot;
  for (const bool rewarded : {false, true}) {
    for (auto& [id, quest] : user.TutorialQuestDic) quest.GetReward = rewarded;
    hud->CheckTutorialQuestNotice();
    Step();
    EXPECT_EQ(Shown(hud->TutorialQuestButton), !rewarded);
    EXPECT_EQ(Shown(hud->TutorialQuestNotice), !rewarded);
  }
}

TEST_F(HudNotices, ARunningRouletteShowsWhatCanBeTaken) {
  root->RemoteData->RouletteEventStartTime = "202501010000";
  root->RemoteData->RouletteEventEndTime = "202502010000";
  user.MaxStage = user.CurrentStage = 20;
  user.RPackFree = 1;
  const UserData idle = user;
  void (*const reasons[])(UserData&) = {[](UserData& u) { u.RouletteCoin = 1; }, [](UserData& u) { u.RPackFree = 0; },
                                        [](UserData& u) { u.RoulettePlayCount = 100000; },
                                        [](UserData& u) { u.RouletteQuestDic.begin()->second.Progress = 100000; }};
  for (const auto arrange : reasons) {
    user = idle;
    hud->CheckRouletteNotice();
    // Demanding a button without a dot first ties the dot below to the one reason just arranged,
    // and shows that the check puts out the dot left by the reason before.
    EXPECT_TRUE(Shown(hud->RouletteButton) && !Shown(hud->RouletteNotice));
    arrange(user);
    hud->CheckRouletteNotice();
    EXPECT_TRUE(Shown(hud->RouletteNotice));
  }
}

TEST_F(HudNotices, MailOfANewDayLightsTheMenuWhenTheServerHasAnswered) {
  MakeWindows();
  for (const int unread : {2, 0}) {
    // The cast is unchecked and relies on the test world using a ScriptedTransport. The count is
    // captured by value because the handler stays installed after this pass.
    static_cast<ScriptedTransport&>(*root->HttpRequest->Transport).OnCall = [unread](const HttpCall&) {
      return HttpReply::Make(200, R"({"result": 0, "data": {"count": )" + std::to_string(unread) + "}}");
    };
    root->TimeManager->OnChangeDay();
    // These 700 steps of 0.1 give the request 70 seconds to go out. Waiting for an idle connection
    // alone would end at once if nothing had been sent yet.
    for (int i = 0; i < 700; ++i) world.Step(0.1f);
    ASSERT_TRUE(WaitFor([this] { return !root->HttpRequest->IsBusy(); }));
    // The second pass, without unread mail, has to put out both dots that the first one lit.
    EXPECT_EQ(std::pair(Shown(hud->MailNotice), Shown(hud->SideMenuNotice)), std::pair(unread > 0, unread > 0));
  }
}

TEST_F(HudNotices, AnEventThatEndsClosesItsWindow) {
  MakeWindows();
  AllWindows::StartRouletteEvent();
  hud->RouletteButton->Press();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content->RoulettePopup); }));
  // Moves the end of the event behind the clock while the window is open, which the next check has
  // to notice.
  root->RemoteData->RouletteEventEndTime = "202501140900";
  hud->CheckRouletteNotice();
  EXPECT_FALSE(Shown(hud->RouletteButton));
  EXPECT_EQ(TakeToast(), Localized(102024));
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(HudNotices, TheCharacterOfferEndsWithItsTimeOrItsPurchase) {
  const auto isOffered = [this] {
    hud->CheckFirstBuyCharNotice();
    return Shown(hud->FirstBuyCharBtn);
  };
  user.Tutorial = Tutorial::Pet;
  // An offer that ends at this very second is already over, and with one second more it still
  // stands. No time may pass between these checks, or the second case would end too.
  user.Time_FirstBuyChar = std::to_string(RunningGame::StartTime);
  EXPECT_FALSE(isOffered());
  user.Time_FirstBuyChar = std::to_string(RunningGame::StartTime + 1);
  EXPECT_TRUE(isOffered() && Shown(hud->FirstBuyCharNotice));
  // A purchase counted under 53 ends the offer although its time has not run out.
  user.IAPBuyCountDic[53] = 1;
  EXPECT_FALSE(isOffered());
}

TEST_F(HudNotices, TheMenuShowsWhatWaitsInsideIt) {
  MakeWindows();
  user.AppVersion = AppInfo::Version;
  root->RemoteData->UpdateNotice_Info["version"] = "12";
  for (const int read : {11, 12}) {
    // The server announces 12, so a player who has read up to 11 gets the dot and one who has read
    // 12 does not.
    DeviceSettings::NoticeVer.Set(read);
    hud->CheckUpdateNotice();
    EXPECT_EQ(Shown(hud->SideMenuNotice), read == 11);
  }
  // The setting is kept apart from the user data and could otherwise reach later tests.
  DeviceSettings::NoticeVer.Delete();

  user.SetAccountInfo(UserData::AccountInfoType::LoginType, "guest");
  // Both checks feed the same menu dot, which has to stay dark after the two of them at section 9
  // and show at section 10.
  for (const int progress : {9, 10}) {
    user.CurrentSection = progress;
    hud->CheckLinkAccountNotice();
    hud->CheckNewProfileNotice();
    EXPECT_EQ(Shown(hud->SideMenuNotice), progress == 10);
  }
  EXPECT_TRUE(Shown(hud->NewProfileNotice));
}

}  // namespace

}  // namespace kestrune
