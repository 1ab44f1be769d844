#include <regex>

#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPUI.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/town/TownContent.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/SeedPopup.h"
#include "harness/AllWindows.h"
#include "harness/Onlooker.h"
#include "tests/game/QuietGameTest.h"

namespace kestrune {
namespace {

using Open = std::function<void(ContentUI&)>;
// What is shown: the path of each object, with its text.
using Picture = std::map<std::string, std::string>;

struct Page {
  std::string name;
  Open open;
};

Open Then(Open first, std::string button) {
  return [=](ContentUI& ui) {
    first(ui);
    BootedGame::RunUntil([] { return false; }, 0.3f);
    EXPECT_TRUE(Onlooker::Press(button)) << button;
  };
}

// Every window, and the pages behind its first one that hold something of a day. When a week ends, the lobbies of its
// ranks come back on their first page.
std::vector<Page> Pages(bool weekEnds) {
  std::vector<Page> pages;
  // Without the new-map window, which only counts down to the next stage.
  for (const WindowCase& window : AllWindows::Cases())
    if (window.path != "Popup/NewMapEffectPopup") pages.push_back({std::string(window.path), window.open});

  const auto store = [](int category) {
    return [category](ContentUI& ui) {
      ui.ActivateStore({});
      ui.StorePopup->PressCategory(category);
    };
  };
  const Open equipment = [](ContentUI& ui) {
    ui.ActivateHero();
    PressTab(ui.HeroPopup->CategoryBtns, HeroPopup::EquipmentTab);
  };
  const Open roulette = [](ContentUI& ui) { ui.ActivateRoulettePopup(); };
  for (int category = 1; category <= 7; ++category)
    pages.push_back({fmt::format("store {}", category), store(category)});
  for (int tab = 1; tab <= 3; ++tab)
    pages.push_back({fmt::format("dragons {}", tab), [tab](ContentUI& ui) { ui.ActivateDragon(tab); }});
  pages.insert(pages.end(),
               {{"equipment", equipment},
                {"equipment slot",
                 [equipment](ContentUI& ui) {
                   equipment(ui);
                   ui.HeroPopup->EquipmentFrame->EquipmentSlots.at(0)->Button->Press();
                 }},
                {"costume tickets", Then(store(1), "TicketPackBtn")},
                {"dungeon",
                 [](ContentUI& ui) {
                   ui.ActivateDungeon({}, false);
                   ui.DungeonListPopup->ActivateDungeonInfo(2);
                 }},
                {"roulette packages", Then(roulette, "PackageBtn")},
                {"roulette missions", Then(roulette, "MissionBtn")},
                {"spend event ranks", Then([](ContentUI& ui) { ui.ActivateConsumeEvent(); }, "RankButton")},
                {"farm", [](ContentUI&) { TownContent::Open().ActivateFarm(); }},
                {"seeds",
                 [](ContentUI&) {
                   TownContent::Open().ActivateFarm();
                   const FarmContent& farm = *TownContent::Open().Farm;
                   Root::Instance()->UserData->FarmDatas.at(0).Seed = -1;
                   farm.SeedPopup->Initialize(farm.FarmFields.at(0));
                 }},
                {"fishing", [](ContentUI&) { TownContent::Open().ActivateFishing(); }},
                {"restaurant", [](ContentUI&) { TownContent::Open().ActivateCook(); }},
                {"dragon trips", [](ContentUI&) { TownContent::Open().ActivateDragonTrip(); }}});
  if (weekEnds) return pages;
  const Open arena = [](ContentUI& ui) { ui.ActivatePVP(); }, tower = [](ContentUI& ui) { ui.ActivateTowerPopup(); };
  pages.insert(pages.end(), {{"arena shop", Then(arena, "StoreButton")},
                             {"arena opponents",
                              [](ContentUI& ui) {
                                ui.ActivatePVP();
                                ui.PVPUI->BattleListPopup->Initialize();
                              }},
                             {"tower shop", Then(tower, "ShopBtn")}});
  return pages;
}

class NewDayTest : public QuietGameTest {
 protected:
  static constexpr int Hour = 3600, Day = 24 * Hour;
  // Events run for two weeks from a Thursday on.
  static constexpr int EventEnd = 14;

  NewDayTest() {
    Time::SetDeviceSeconds(Root::Instance()->TimeManager->NowTime + (EventEnd + 1) * Day);
    ContentUI& ui = ContentUI::Instance();
    Root::Instance()->HttpRequest->JoinGuild(
        1, [](bool, int, int id) { Root::Instance()->GuildInfo->MyGuildData->id = id; });
    ui.CreateTownWindow();
    ui.CreateGuildWindows();
    EXPECT_TRUE(BootedGame::RunUntil(
        [] { return AllWindows::AreMade() && Root::Instance()->GuildInfo->MyGuildData->id == 1; }));
  }

  void SetClock(int seconds) {
    SetEventClock(game.Server, seconds);
    bool isRead = false;
    Root::Instance()->TimeManager->CheckHttpServerTime([&](bool) { isRead = true; });
    EXPECT_TRUE(BootedGame::RunUntil([&] { return isRead; }));
  }

  // Everything that a day brings has been used up, and every timer runs.
  void BeginEvening(int seconds) {
    UserData& user = User();
    SetClock(seconds);
    // The clock has been set back: the next resets are to come anew, and the events as well.
    user.NextDungeonResetTime = user.NextWeeklyResetTime = "0";
    Root::Instance()->RemoteData->LoadNextEvents();
    Wait(1.1f);
    for (int* taken :
         {&user.SRankFree, &user.KRankFree, &user.FirstCharFree, &user.FirstDragonFree, &user.FirstSlotFree,
          &user.RPackFree, &user.TotalSpendFree, &user.CostumeFree, &user.PackFree, &user.EventPackFree,
          &user.ConsumeFree, &user.RuneFree, &user.JewelFree, &user.ConsumeRankFree, &user.NewMapFree})
      *taken = 1;
    for (int* left : {&user.FarmAd,
                      &user.FarmStructureAd,
                      &user.HeroTrainingAd,
                      &user.DragonTrainingAd,
                      &user.DragonSwordAd,
                      &user.FishingAd,
                      &user.LabAd,
                      &user.DragonTripAd,
                      &user.OfflineAd,
                      &user.BoxLevelUpAd,
                      &user.JewelAd1,
                      &user.JewelAd2,
                      &user.RuneAd1,
                      &user.RuneAd2,
                      &user.GuildDungeonTicket,
                      &user.GuildBossTicket,
                      &user.WorldBossTicket,
                      &user.PVPTicket,
                      &user.LumberyTicket,
                      &user.FishingTicket,
                      &user.CookTicket,
                      &user.DungeonTicket1,
                      &user.DungeonTicket2,
                      &user.DungeonTicket3,
                      &user.DungeonTicket4,
                      &user.DungeonTicket5,
                      &user.SeedBasic,
                      &user.FertBasic})
      *left = 0;
    std::ranges::fill(user.DungeonAds, 0);
    std::ranges::fill(user.MemGetReward, 1);
    for (auto* bought : {&user.DailyPackBuyCount, &user.WeeklyPackBuyCount}) std::ranges::fill(*bought, 9);
    for (auto* bought : {&user.StoreBuyCountDic, &user.PVPStoreBuyCountDic, &user.GuildStoreBuyCountDic})
      for (auto& [id, count] : *bought) count = 99;
    user.Membership1 = 1;
    user.GuildDonate = user.WeeklyQuestDay = 3;
    user.ShowGachaNotice = false;
    for (auto& [id, quest] : user.DailyQuestDic) quest.Progress = 1;
    for (auto& [id, quest] : user.RouletteQuestDic) quest.Progress = 1;

    Dragon& dragon = user.DragonList.at(user.CurrDragonIdx);
    user.BoxLevelExp = 10;
    std::ranges::fill(user.TrainingStat, 999);
    std::ranges::fill(user.DragonSwordStat, 1);
    std::ranges::fill(dragon.DragonTrainingStat, 999);
    user.HeroTrainingTime = user.BoxLevelUpTime = user.SwordLevelUpTime = dragon.DtrainingTime =
        std::to_string(Root::Instance()->TimeManager->NowTime + 5 * Day);
    user.Time_FirstBuyChar = user.HeroTrainingTime;
  }

  void PassTheNight(int midnight, bool isAsleep) {
    if (!isAsleep) {
      SetClock(midnight - 1);
      return Wait(2.5f);
    }
    Root::Instance()->OnApplicationPause(true);
    SetEventClock(game.Server, midnight + 8 * Hour);
    Root::Instance()->OnApplicationPause(false);
    Wait(3);
  }

  static void OpenPage(const Page& page) {
    ContentUI& ui = ContentUI::Instance();
    ui.CloseAllContent();
    Wait(0.2f);
    ui.object->Show();
    // Some windows roll what they show.
    Random::Seed(1);
    page.open(ui);
    // Rank lists bring their figures one after another.
    Wait(3);
  }

  // Times and large numbers change by themselves, so they are left out.
  static void Describe(Object& object, const std::string& path, Picture& picture) {
    static const std::regex moving(R"([0-9]+ ?[dhms]\b|[0-9]+( ?: ?[0-9]+)+|[0-9]{4,})");
    if (!object.IsShown()) return;
    const Ref<Label> label = object.Get<Label>();
    const Ref<Button> button = object.Get<Button>();
    std::string& text = picture[path] = label ? std::regex_replace(label->Text(), moving, "#") : "";
    if (button && button->Image() && button->Image()->Sprite) text += button->Image()->Sprite->name;
    std::map<std::string, int> names;
    for (Object* child : object.Children())
      Describe(*child, fmt::format("{}/{}{}", path, child->Name, names[child->Name]++), picture);
  }
  static Picture TakePicture() {
    Picture picture;
    Describe(*ContentUI::Instance().object, "", picture);
    return picture;
  }

  // Empty when nothing differs. Of a branch that only one picture has, only the top is listed.
  static std::string Differences(const Picture& left, const Picture& anew) {
    std::string lines, branch = "-";
    Picture all = left;
    all.insert(anew.begin(), anew.end());
    for (const auto& [path, text] : all) {
      if (path.starts_with(branch)) continue;
      const auto before = left.find(path), after = anew.find(path);
      if (before != left.end() && after != anew.end() && before->second == after->second) continue;
      if (before == left.end() || after == anew.end()) branch = path;
      lines += fmt::format("{}: left open {}, opened anew {}\n", path, before == left.end() ? "hidden" : before->second,
                           after == anew.end() ? "hidden" : after->second);
    }
    return lines;
  }
};

TEST_F(NewDayTest, FindsEveryWindowAsIfItWereOpenedAnew) {
  // The clock ticks on, the player sleeps, and he sleeps while the week and all events end.
  for (const auto& [day, isAsleep] : {std::pair(4, false), {5, true}, {EventEnd, true}}) {
    for (const Page& page : Pages(day == EventEnd)) {
      ContentUI::Instance().CloseAllContent();
      BeginEvening(day * Day - Hour / 2);
      OpenPage(page);
      PassTheNight(day * Day, isAsleep);
      const Picture left = TakePicture();
      // A lobby that may not be entered yet, or an event that is over.
      if (left.empty()) continue;
      OpenPage(page);
      EXPECT_EQ(Differences(left, TakePicture()), "") << page.name << ", day " << day;
    }
  }
}

}  // namespace
}  // namespace kestrune
