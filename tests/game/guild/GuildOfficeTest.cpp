#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildHeader.h"
#include "game/guild/GuildMemberAnimation.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildRankPopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/office/GuildCreate.h"
#include "game/guild/office/GuildInfoPopup.h"
#include "game/guild/office/GuildList.h"
#include "game/guild/office/GuildListItem.h"
#include "game/guild/office/GuildMarkChangePopup.h"
#include "game/guild/office/GuildMarkPicker.h"
#include "game/guild/office/GuildMemberInfoPopup.h"
#include "game/guild/office/GuildMemberItem.h"
#include "game/guild/office/GuildNoticeChangePopup.h"
#include "game/guild/office/GuildRefusal.h"
#include "game/guild/office/GuildSearchPopup.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/TimeManager.h"
#include "game/shop/coins/CoinShopItem.h"
#include "game/state/SaveManager.h"
#include "game/town/village/VillageNPC.h"
#include "server/TestControl.h"
#include "tests/game/guild/GuildTest.h"

namespace kestrune {

namespace {

using GuildPlay::Map;

class GuildOfficeTest : public GuildTest {
 protected:
  static GuildOfficePopup& Office() { return GuildOfficePopup::Instance(); }
  static MyGuildInfo& Page() { return *Office().MyGuildInfo; }
  static GuildMemberInfoPopup& Member() { return *Office().GuildMemberInfoPopup; }

  void EnterOffice(const std::string& player) {
    Boot(player);
    Run(GuildPlay::Visit());
    Press(Map().GuildOfficeBtn);
  }
  static void Found(const std::string& name) {
    Office().GuildList->CreateButton->Press();
    Office().GuildCreate->GuildName->SetTyped(name);
    PressAndConfirm(Office().GuildCreate->CreateBtn);
  }
  static void Join(const std::string& name) {
    Office().GuildList->SearchButton->Press();
    Office().GuildSearchPopup->GuildName->SetTyped(name);
    Press(Office().GuildSearchPopup->SearchBtn);
    Office().GuildList->GuildListItems.at(0)->JoinBtn->Press();
    PressAndConfirm(Office().GuildInfoPopup->JoinBtn);
  }
  // Name, office and points of each row; a star where the player may open it.
  static std::string Rows() {
    std::string rows;
    for (const auto& row : Page().GuildMemberList)
      rows += fmt::format("{} {} {}{};", row->Name->Text(), row->MemberType->Text(), row->Point->Text(),
                          row->MemberInfoBtn->object->IsShown() ? "*" : "");
    return rows;
  }
  static int NamedAvatars() {
    return int(std::ranges::count_if(Map().GuildMemberAnims,
                                     [](const auto& avatar) { return avatar->NickName->object->IsShownInTree(); }));
  }
};

TEST_F(GuildOfficeTest, TwoAccountsSeeWhatTheOtherDid) {
  EnterOffice("ready-month");
  SetRubies(3000);
  Found("Wild Geese");
  EXPECT_TRUE(Toasted(102034));
  EXPECT_EQ(User().Dia, 3000);
  Found("Keep");
  EXPECT_EQ(User().Dia, 0);
  EXPECT_EQ(Rows(), "Veteran Master 0*;");
  EXPECT_FALSE(Map().NPCs[1]->IsLocked());
  Page().NoticeEditButton->Press();
  Office().GuildNoticeChangePopup->NoticeInput->SetTyped("<b>Hello");
  Press(Office().GuildNoticeChangePopup->ChagneBtn);
  SetRubies(500);
  Page().MarkEditButton->Press();
  Press(Office().GuildMarkChangePopup->ChangeBtn);
  EXPECT_TRUE(Toasted(90921));
  Office().GuildMarkChangePopup->GuildMark->Flags[2]->Press();
  PressAndConfirm(Office().GuildMarkChangePopup->ChangeBtn);
  EXPECT_EQ(User().Dia, 0);
  EXPECT_EQ(Root::Instance()->HUD->GuildFlag->Sprite->name, "icon_flag_3");
  // Who wants another emblem keeps the flag.
  Page().MarkEditButton->Press();
  EXPECT_EQ(Office().GuildMarkChangePopup->GuildMark->SelectedFlag, 3);

  EnterOffice("ready-hour");
  Join("Keep");
  EXPECT_EQ(Rows(), "Veteran Master 0;Newcomer Member 0*;");
  EXPECT_EQ(Page().GuildNotice->Text(), "<b>Hello");
  EXPECT_FALSE(Page().GuildNotice->Markup);
  EXPECT_EQ(Membership::Guild().Flag, 3);
  EXPECT_FALSE(Page().NoticeEditButton->object->IsShown());
  Press(Map().GuildDonateBtn);
  Press(Windows().GuildDonationPopup->FreeDonationBtn);

  EnterOffice("ready-month");
  EXPECT_EQ(Rows(), "Veteran Master 0*;Newcomer Member 10*;");
  EXPECT_EQ(Page().Header->GuildExp->Text(), "10/1000");
  Page().GuildMemberList[0]->MemberInfoBtn->Press();
  EXPECT_FALSE(Member().DelegateBtn->object->IsShown());
  PressAndConfirm(Member().LeaveBtn);
  EXPECT_TRUE(Toasted(102039));
  Page().GuildMemberList[1]->MemberInfoBtn->Press();
  PressAndConfirm(Member().DelegateBtn);
  EXPECT_EQ(Rows(), "Veteran Member 0*;Newcomer Master 10;");
  EXPECT_FALSE(Page().MarkEditButton->object->IsShown());

  EnterOffice("ready-hour");
  Page().GuildMemberList[1]->MemberInfoBtn->Press();
  PressAndConfirm(Member().WithDrawBtn);
  EXPECT_EQ(Rows(), "Newcomer Master 10*;");
  Wait(1);
  EXPECT_EQ(NamedAvatars(), 1);
  Page().GuildMemberList[0]->MemberInfoBtn->Press();
  PressAndConfirm(Member().LeaveBtn);
  EXPECT_FALSE(Membership::HasGuild());
  EXPECT_FALSE(Windows().object->IsShown());
  EXPECT_TRUE(Map().NPCs[1]->IsLocked());
  EXPECT_EQ(NamedAvatars(), 0);

  EnterOffice("ready-month");
  EXPECT_TRUE(IsOpen(Office().GuildList));
}

TEST_F(GuildOfficeTest, TheListTellsWhatTheServerHasSaid) {
  Boot("ready-hour");
  Run(GuildPlay::Visit());
  game.Server.Control().Add({.path = "/guild/recommend", .result = -4});
  GuildList& list = *Office().GuildList;
  const auto saysThereIsNone = [&] { return list.NoguildNotice->IsShown(); };
  Map().GuildOfficeBtn->Press();
  EXPECT_FALSE(saysThereIsNone()) << "while it waits";
  Wait(1);
  list.RefreshBtn->Press();
  EXPECT_FALSE(saysThereIsNone()) << "after a refusal";

  const auto rows = [&] {
    std::set<std::string> shown;
    for (const Ref<GuildListItem>& row : list.GuildListItems)
      shown.insert(fmt::format("{} {} {} {} {}", row->GuildName->Text(), row->GuildLevel->Text(),
                               row->MemberCount->Text(), row->Flag->Sprite->name, row->Emblem->Sprite->name));
    return shown;
  };
  list.ShowRecommendedGuildList();
  Wait(1);
  const std::set<std::string> recommended = rows();
  const auto search = [&](const char* name) {
    list.SearchButton->Press();
    Office().GuildSearchPopup->GuildName->SetTyped(name);
    Press(Office().GuildSearchPopup->SearchBtn);
  };
  search("");
  EXPECT_TRUE(std::ranges::includes(rows(), recommended));
  search("No such name");
  EXPECT_TRUE(saysThereIsNone());
}

TEST_F(GuildOfficeTest, WhoWasExpelledPaysNothingAndIsSentBackToTheList) {
  Boot("ready-hour");
  Run(GuildPlay::VisitAsMember(WildGeese));
  Wait(2);
  EXPECT_EQ(NamedAvatars(), 10);
  SetRubies(200);
  Press(Map().GuildDonateBtn);
  GuildDonationPopup& donation = *Windows().GuildDonationPopup;
  const int coins = User().GuildCoin;
  Press(donation.FreeDonationBtn);
  PressAndConfirm(donation.DonationBtn);
  EXPECT_EQ(std::tuple(User().Dia, User().GuildDonate, User().GuildCoin - coins), std::tuple(100, 2, 200));
  EXPECT_EQ(donation.DonateCount->Text(), Localized(102020, 3));

  // The server loses the member, and the client does not hear of it.
  Root::Instance()->HttpRequest->LeaveGuild(WildGeese, {});
  Wait(0.2f);
  PressAndConfirm(donation.DonationBtn);
  EXPECT_EQ(std::tuple(User().Dia, User().GuildDonate), std::tuple(100, 2));
  Press(Map().GuildOfficeBtn);
  EXPECT_TRUE(IsOpen(Office().GuildList));
  EXPECT_FALSE(Map().GuildDungeonNotice->IsShown());
  EXPECT_EQ(NamedAvatars(), 0);

  const std::pair<int, int> refusals[] = {{-4, 102034},   {-20, 102034}, {-201, 102011}, {-203, 102011},
                                          {-205, 102039}, {-208, 70547}, {-999, 102015}};
  for (const auto& [result, text] : refusals) EXPECT_EQ(GuildRefusal::TextOf(result), text) << result;
}

TEST_F(GuildOfficeTest, AGuildIsPaidForOnceHoweverItsFoundingEnds) {
  const struct {
    const char* path;
    // Whether the request is lost or only its answer, and whether the guild is founded in the end.
    bool isRequestLost, isFounded;
    // What the repeats are refused with: maintenance has begun, or he may not enter a guild, such as when he has one.
    int refusal = 0;
  } losses[] = {{"/guild/create", true, false},       {"/guild/create", false, true},
                {"/guild/create", false, true, -15},  {"/guild/create", false, true, -201},
                {"/guild/create", true, false, -201}, {"/user/update/savedata", true, true}};
  for (const auto& [path, isRequestLost, isFounded, refusal] : losses) {
    SCOPED_TRACE(fmt::format("{} {} {}", path, isRequestLost, refusal));
    EnterOffice("ready-month");
    if (Membership::HasGuild()) {
      Root::Instance()->HttpRequest->LeaveGuild(Membership::Guild().id, {});
      Wait(1);
      EnterOffice("ready-month");
    }
    SetRubies(3100);
    Root::Instance()->SaveManger->Save(true);
    game.Server.Control().Add(
        {.path = path, .times = refusal ? 1 : 5, .httpStatus = isRequestLost ? 503 : 0, .unreadable = !isRequestLost});
    if (refusal) game.Server.Control().Add({.path = path, .result = refusal});
    Found("Keep");
    Wait(15);
    for (int run = 0; run < 2; ++run) {
      Boot("ready-month");
      Wait(1);
      EXPECT_EQ(Membership::HasGuild(), isFounded);
      EXPECT_EQ(User().Dia, isFounded ? 100 : 3100) << "run " << run;
    }
  }
}

TEST_F(GuildOfficeTest, WhoCannotPayForAFoundedGuildAnyMoreKeepsHisRubiesForGood) {
  EnterOffice("ready-month");
  SetRubies(3000);
  game.Server.Control().Add({.path = "/guild/create", .times = 5, .unreadable = true});
  Found("Keep");
  Wait(15);
  for (const int rubies : {2999, 6000}) {
    SetRubies(rubies);
    Root::Instance()->SaveManger->Save(true);
    Boot("ready-month");
    Wait(1);
    EXPECT_TRUE(Membership::HasGuild());
    EXPECT_EQ(User().Dia, rubies);
  }
}

TEST_F(GuildOfficeTest, ARefusedFoundingIsNotPaidForOnceThePlayerJoinsAGuild) {
  EnterOffice("ready-hour");
  SetRubies(3100);
  Found("Wild Geese");
  ASSERT_FALSE(Membership::HasGuild());
  EXPECT_FALSE(OpenDeed::Founding.Details());
  Root::Instance()->HttpRequest->JoinGuild(WildGeese, {});
  Wait(1);
  Root::Instance()->SaveManger->Save(true);
  Boot("ready-hour");
  Wait(1);
  EXPECT_TRUE(Membership::HasGuild());
  EXPECT_EQ(User().Dia, 3100);
}

TEST_F(GuildOfficeTest, AFoundingWithoutAnAnswerIsPaidForOnlyByTheMasterOfThatGuild) {
  const Json keep = Json::MakeObject({{"name", "Keep"}});
  const struct {
    // Earlier versions did not keep the name.
    Json details;
    // The guild that the player has founded since. Empty when he has joined one instead.
    const char* founded;
    // Whether it was founded on another device, which has also paid.
    bool isPaid;
    int rubies;
  } cases[] = {{keep, "Keep", false, 100}, {keep, "Keep", true, 3100}, {keep, "Nest", false, 3100},
               {keep, "", false, 3100},    {{}, "Keep", false, 100},   {{}, "Keep", true, 3100},
               {{}, "", false, 3100}};
  for (const auto& [details, founded, isPaid, rubies] : cases) {
    SCOPED_TRACE(fmt::format("{} {} {}", details.Write(), founded, isPaid));
    Boot("ready-month");
    HttpRequest& server = *Root::Instance()->HttpRequest;
    if (Membership::HasGuild()) server.LeaveGuild(Membership::Guild().id, {});
    Wait(1);
    const auto take = [](bool, int, Held<GuildData> guild) { Root::Instance()->GuildInfo->MyGuildData = guild; };
    *founded ? server.CreateGuild(founded, 1, 1, take) : server.JoinGuild(WildGeese, {});
    Wait(1);
    if (isPaid) GuildDeeds::PayFounding();
    SetRubies(3100);
    Root::Instance()->SaveManger->Save(true);
    OpenDeed::Founding.Begin(details);
    Boot("ready-month");
    Wait(1);
    EXPECT_EQ(User().Dia, rubies);
  }
}

TEST_F(GuildOfficeTest, WhatAnotherDeviceHasPaidForIsNotPaidForAgain) {
  const struct {
    const OpenDeed& deed;
    std::function<void()> begin, request, pay;
    int price;
    // The price when the server has carried out the lost request as well. Choosing the same mark twice costs once.
    int priceOfBoth;
  } deeds[] = {{OpenDeed::GuildMark, [] { GuildDeeds::BeginMark(3, 2); },
                [] { Root::Instance()->HttpRequest->EditGuild(Membership::Guild().id, 3, 2, "", {}); },
                &GuildDeeds::PayMark, 500, 500},
               {OpenDeed::Donation, [] { GuildDeeds::BeginDonation(100); },
                [] { Root::Instance()->HttpRequest->UpdateGuildExp(Membership::Guild().id, 10, {}); },
                &GuildDeeds::PayDonation, 100, 200}};
  EnterOffice("ready-month");
  SetRubies(3000);
  Found("Keep");
  for (const auto& [deed, begin, request, pay, price, priceOfBoth] : deeds)
    for (const bool isLostOneDone : {false, true}) {
      SCOPED_TRACE(fmt::format("{} {}", price, isLostOneDone));
      SetRubies(1000);
      begin();
      const Json lost = deed.Details().value();
      if (isLostOneDone) request();
      // The other device does the same, and pays.
      begin();
      request();
      Wait(1);
      pay();
      Wait(1);
      deed.Begin(lost);
      Boot("ready-month");
      Wait(1);
      EXPECT_EQ(User().Dia, 1000 - (isLostOneDone ? priceOfBoth : price));
    }
}

TEST_F(GuildOfficeTest, ADayHasOneFreeGiftOnWhateverDevice) {
  EnterOffice("ready-month");
  Found("Keep");
  SaveManager::SetEncrypted(User().GuildDonate, 0, UserData::DataType::UserInfo);
  const int coins = User().GuildCoin;
  const auto give = [] { Root::Instance()->HttpRequest->UpdateGuildExp(Membership::Guild().id, 10, {}); };
  GuildDeeds::BeginDonation(0);
  const Json lost = OpenDeed::Donation.Details().value();
  give();
  // The other device does not know of it.
  GuildDeeds::BeginDonation(0);
  give();
  Wait(1);
  GuildDeeds::PayDonation();
  Wait(1);
  Boot("ready-month");
  Wait(1);
  for (const int day : {0, 1}) {
    SCOPED_TRACE(day);
    Root::Instance()->TimeManager->NowTime += 24 * 3600 * day;
    if (day > 0) SaveManager::SetEncrypted(User().GuildDonate, 0, UserData::DataType::UserInfo);
    OpenDeed::Donation.Begin(lost);
    GuildDeeds::Resume();
    EXPECT_EQ(User().GuildCoin, coins + 100);
  }
}

TEST_F(GuildOfficeTest, AMarkIsPaidForOnlyInTheGuildThatAskedForIt) {
  EnterOffice("ready-month");
  SetRubies(4000);
  Found("Keep");
  const GuildData& guild = Membership::Guild();
  for (const int other : {1, 0}) {
    OpenDeed::GuildMark.Begin(
        Json::MakeObject({{"guild", guild.id + other}, {"flag", guild.Flag}, {"emblem", guild.Emblem}}));
    GuildDeeds::Resume();
    EXPECT_EQ(User().Dia, other ? 1000 : 500);
  }
}

TEST_F(GuildOfficeTest, AnswersThatComeLateChangeNothingElsewhere) {
  Boot("ready-hour");
  Run(GuildPlay::VisitAsMember(WildGeese));
  const auto leave = [] {
    Root::Instance()->LoadStage(false, false);
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    Wait(6);
  };
  game.Server.Control().Add({.path = "/guild/dungeon/info", .times = 3, .cut = Fault::Cut::Request});
  Map().GuildDungeonBtn->Press();
  leave();
  EXPECT_FALSE(IsOpen(Windows().GuildDungeonPopup));

  game.Server.Control().Add({.path = "/guild/info", .times = 4, .cut = Fault::Cut::Request});
  Run(GuildPlay::Visit());
  EXPECT_TRUE(Root::Instance()->HUD->GuildProfile->IsShown());
  leave();
  EXPECT_FALSE(Root::Instance()->HUD->GuildProfile->IsShown());
}

TEST_F(GuildOfficeTest, TheDungeonTellsAnExpelledMemberAndThePlayGoesOn) {
  Boot("ready-hour");
  Run(GuildPlay::VisitAsMember(WildGeese));
  Root::Instance()->HttpRequest->LeaveGuild(WildGeese, {});
  Wait(1);
  Press(Map().GuildDungeonBtn);
  Wait(1);
  EXPECT_TRUE(Onlooker::Reads(102019));
  EXPECT_FALSE(Membership::HasGuild());
  EXPECT_TRUE(User().DataInit && BootedGame::IsIn("Village"));
}

TEST_F(GuildOfficeTest, AnExpulsionLearntAtTheStartEndsTheMembership) {
  Boot("ready-month");
  Run(GuildPlay::VisitAsMember(WildGeese));
  game.Server.Control().Add({.path = "/guild/info", .result = -202});
  Boot("ready-month");
  Wait(1);
  EXPECT_FALSE(Membership::HasGuild());
  EXPECT_TRUE(Membership::Guild().ExpelledFromGuild);
}

TEST_F(GuildOfficeTest, TheShopKeepsToLevelLimitAndCoinsAndTheDayRefillsIt) {
  Boot("ready-hour");
  Run(GuildPlay::VisitAsMember(WildGeese));
  Root& root = *Root::Instance();
  root.AddGuildCoin(600 - User().GuildCoin);
  Press(Map().GuildShopBtn);
  const auto& offers = Windows().GuildStorePopup->StoreItems;
  offers.at(3)->BuyBtn->Press();
  EXPECT_EQ(offers[3]->LockText->Text(), Localized(102023, 3));
  EXPECT_EQ(User().GuildCoin, 600);

  const int fruit = User().DragonFruit;
  for (int i = 0; i < 6; ++i) offers[0]->BuyBtn->Press();
  EXPECT_TRUE(Toasted(100005));
  EXPECT_EQ(std::tuple(User().GuildCoin, User().DragonFruit - fruit), std::tuple(100, 250));
  EXPECT_TRUE(Map().GuildShopNotice->IsShown());
  offers[2]->BuyBtn->Press();
  EXPECT_FALSE(Map().GuildShopNotice->IsShown());
  root.RefreshDailyData();
  EXPECT_EQ(offers[0]->Remained->Text(), "5/5");

  Press(Map().GuildRankBtn);
  const auto& ranks = Windows().GuildRankPopup->GuildRankItems;
  EXPECT_EQ(ranks.at(0)->GuildName->Text(), "Wild Geese");
  EXPECT_EQ(ranks[0]->GuildMember->Text(), "10/25");
  EXPECT_FALSE(ranks[2]->Rank->object->IsShown());
  EXPECT_EQ(ranks.at(3)->Rank->Text(), "4");
}

TEST_F(GuildOfficeTest, ShowsLevelsTimesAndWhatOthersWroteWithinBounds) {
  EnterOffice("ready-hour");
  GuildHeader& header = *Page().Header;
  const std::tuple<int, const char*, const char*> levels[] = {{999, "Lv.1", "999/1000"},
                                                              {1000, "Lv.2", "0/2000"},
                                                              {3500, "Lv.3", "500/3000"},
                                                              {435000, "Lv.30", "MAX"},
                                                              {INT_MAX, "Lv.30", "MAX"}};
  GuildData guild;
  guild.Flag = 12;
  guild.Emblem = -3;
  guild.Name = "가\n" + std::string(500, 'x');
  for (const auto& [exp, level, progress] : levels) {
    guild.Exp = exp;
    header.Show(guild);
    EXPECT_EQ(header.GuildLevel->Text(), level);
    EXPECT_EQ(header.GuildExp->Text(), progress);
  }
  EXPECT_EQ(header.GuildName->Text(), "가 " + std::string(14, 'x') + "…");
  EXPECT_EQ(header.GuildFlag->Sprite, Sprite::Find("icon_flag_8"));
  EXPECT_EQ(header.GuildEmblem->Sprite, Sprite::Find("icon_symbol_1"));

  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  const std::tuple<int, int, int> times[] = {{86400, 70501, 1}, {3600, 70502, 1}, {3599, 70503, 59}, {-90, 70503, 0}};
  for (const auto& [ago, text, number] : times) EXPECT_EQ(GuildWidgets::TimeSince(now - ago), Localized(text, number));
}

}  // namespace

}  // namespace kestrune
