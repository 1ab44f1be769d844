#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "game/arena/StageRankItem.h"
#include "game/arena/StageRankPopup.h"
#include "game/arena/UserInfoPopup.h"
#include "game/arena/ranking/RankPanel.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/shop/PackRewardItem.h"
#include "harness/Onlooker.h"
#include "tests/game/arena/ArenaTest.h"

namespace kestrune {

namespace {

class RankWindowsTest : public ArenaTest {
 protected:
  static StageRankPopup& OpenRanks() {
    Hud().StageRankBtn->Press();
    EXPECT_TRUE(BootedGame::RunUntil([] { return IsOpen(Windows().StageRankPopup); }));
    return *Windows().StageRankPopup;
  }
  static UserInfoPopup& Open(std::string account, ProfileDeck deck) {
    Windows().CloseAllContent();
    Windows().object->Show();
    OpenProfile(std::move(account), deck);
    EXPECT_TRUE(BootedGame::RunUntil(
        [] { return IsOpen(Windows().UserInfoPopup) && Windows().UserInfoPopup->InfoPanel->IsShown(); }));
    return *Windows().UserInfoPopup;
  }
};

TEST_F(RankWindowsTest, ListsAreKeptForFiveMinutesOrUntilTheOwnScoreIsReported) {
  Requests("");
  StageRankPopup& window = OpenRanks();
  ASSERT_TRUE(BootedGame::RunUntil([&] { return window.StageRankPanel->object->IsShown(); }));
  const std::int64_t arrived = Root::Instance()->TimeManager->NowTime;
  window.KillRankBtn->Press();
  EXPECT_EQ(Requests("/toprankers"), 2);
  for (const auto [age, requests] : {std::pair{300, 0}, {301, 1}}) {
    Root::Instance()->TimeManager->NowTime = arrived + age;
    window.StageRankBtn->Press();
    EXPECT_EQ(Requests("/toprankers"), requests) << age;
  }
  // After a change of account, each list is loaded anew.
  Root::Instance()->Ranking = Held<Ranking>::Make();
  for (const Ref<Button>& tab : {window.KillRankBtn, window.StageRankBtn}) {
    tab->Press();
    EXPECT_EQ(Requests("/toprankers"), 1);
  }
  Root::Instance()->HttpRequest->UpdateStageRank();
  window.StageRankBtn->Press();
  EXPECT_EQ(Requests("/toprankers"), 1);

  TopRank& card = *window.StageRankPanel->TopRankers[0];
  EXPECT_TRUE(card.Loading->IsShown());
  window.StageRankPanel->TopRankers[1]->Initialize(Held<StageRankData>());
  Wait(1.5f);
  EXPECT_EQ(card.Nickname->Text(), Root::Instance()->Ranking->StageRankInfo.StageRankDatas()[0]->Nickname);
  EXPECT_EQ(window.StageRankPanel->TopRankers[1]->Nickname->Text(), "") << "cleared while it was loading";
}

TEST_F(RankWindowsTest, EachTabGivesItsRubiesOnceEvenWithoutAList) {
  StageRankPopup& window = OpenRanks();
  const std::int64_t rubies = User().Dia, gift = Root::Instance()->RemoteData->DailyFreeDia;
  window.StageRankPanel->object->Hide();
  for (int press = 0; press < 2; ++press) window.RubyButton->Press();
  EXPECT_EQ(std::tuple(User().Dia - rubies, User().SRankFree, User().KRankFree), std::tuple(gift, 1, 0));
  EXPECT_FALSE(window.RubyButton->object->IsShown() || window.StageRankRubyDot->IsShown());
  window.KillRankBtn->Press();
  EXPECT_TRUE(window.RubyButton->object->IsShown());
  window.RubyButton->Press();
  EXPECT_EQ(User().Dia - rubies, 2 * gift);
}

TEST_F(RankWindowsTest, RowsDifferInRankAndScore) {
  const struct {
    const char* row;
    int rank;
    const char* shown;
  } cases[] = {{"Ranks/StageRow", 0, "- -"},
               {"Ranks/StageRow", 3, "icon_pvp_3 1,500"},
               {"Ranks/KillRow", 4, "4 1.5K"},
               {"Arena/RankRow", -1, "- 0"},
               {"Arena/LeagueRow", 5, "icon_pvp_3 1,500"}};
  for (const auto& each : cases) {
    const Ref<RankRow> row = Template::Find(each.row)->Make<RankRow>(Hud().object);
    PlayerRankData player;
    player.Score = 1500;
    player.Rank = each.rank;
    row->Initialize(player);
    const bool hasMedal = row->Badge->TopRankImage->object->IsShown();
    const std::string rank = hasMedal && row->Badge->TopRankImage->Sprite == Sprite::Find("icon_pvp_3")
                                 ? "icon_pvp_3"
                                 : row->Badge->Rank->Text();
    EXPECT_EQ(rank + " " + row->Score->Text(), each.shown);
  }
}

TEST_F(RankWindowsTest, AProfileShowsTheChosenDeckOfWhatCanBeShown) {
  game.Server.Control().Add({.path = "/user/get/player_data", .times = 2, .data = R"([{"account_id":7,"player_data":
      {"Pimbrook":{"Nickname":"Ash","HeroClass":44,"PlayerLevel":"12","Stat":[0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,1234.9],
      "HeroSkillList":[1,900],"PVPSkillList":[-1,2,2,2,2,2,2,2],"CoworkerList":[77],"CurrDragonIdx":99,"PVPDragonIdx":1,
      "EquippedHeroSkill":{"2":{"ID":2,"Level":9}},"Equipments":"broken","EquippedList":[4,4,4,4,4,4,4,4,4,4,4],
      "DragonSwordRuneList":[10000,5555],"Dragons":[{"ID":-8}],"MembershipStar":11}}}])"});
  UserInfoPopup& normal = Open("7", ProfileDeck::NORMAL);
  EXPECT_EQ(normal.Nickname->Text() + " " + normal.PlayerLevel->Text() + " " + normal.Power->Text(), "Ash Lv.12 1,234");
  EXPECT_FALSE(normal.petAni[0]->object->IsShown() || normal.petAni[3]->object->IsShown());
  EXPECT_EQ(normal.Runes[0]->BGIcon->Sprite, Sprite::Find("ui_artifact_box_7"));
  EXPECT_EQ(normal.MembershipMedal->Current(), "idle_4");
  normal.ShowStatPopupButton->Press();
  Wait(0.3f);

  UserInfoPopup& arena = Open("7", ProfileDeck::PVP);
  EXPECT_EQ(arena.Skills[0]->ItemCount->Text() + "/" + arena.Skills[4]->ItemCount->Text(), "/Lv.9");
  EXPECT_TRUE(arena.petAni[3]->object->IsShown());
  arena.UserBlockButton->Press();
  Onlooker::Press("OKBtn");
  EXPECT_TRUE(User().IsUserBlocked(7));
  EXPECT_FALSE(arena.UserBlockButton->object->IsShown());

  for (const std::string& account : {std::string("7"), User().GetAccountInfo(UserData::AccountInfoType::AccountID), {}})
    EXPECT_FALSE(Open(account, ProfileDeck::NORMAL).UserBlockButton->object->IsShown()) << account;
  EXPECT_EQ(Open("987654", ProfileDeck::NORMAL).Nickname->Text(), "");
  EXPECT_TRUE(Windows().UserInfoPopup->Unknown->IsShown());
}

TEST_F(RankWindowsTest, AProfileShowsTheDragonAsItsOwnerSeesIt) {
  const auto dragon = [] {
    EXPECT_TRUE(BootedGame::RunUntil([] { return IsOpen(Windows().HeroStatPopup); }));
    const HeroStatPopup& stats = *Windows().HeroStatPopup;
    std::vector<std::string> lines;
    for (const Ref<Label>& line : {stats.DragonATK, stats.DragonHP, stats.DragonDEF, stats.DragonCRI,
                                   stats.DragonAvoidnace, stats.DragonAccuracy})
      lines.push_back(line->Text());
    return lines;
  };
  Windows().object->Show();
  Windows().ActivateHeroStat();
  const std::vector<std::string> own = dragon();
  Windows().DeactivateHeroStat();

  const UserInfoPopup& profile = Open(User().GetAccountInfo(UserData::AccountInfoType::AccountID), ProfileDeck::NORMAL);
  EXPECT_EQ(profile.petLevelText[3]->Text(), FormatText("Lv.{0}", User().DragonLevel));
  profile.ShowStatPopupButton->Press();
  EXPECT_EQ(dragon(), own);
}

}  // namespace

}  // namespace kestrune
