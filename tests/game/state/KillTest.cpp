#include <gtest/gtest.h>

#include "engine/device/ScriptedSignIn.h"
#include "engine/net/CurlTransport.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/arena/PVPRankItem.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/gacha/SummonPopup.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildCreate.h"
#include "game/guild/office/GuildList.h"
#include "game/guild/office/GuildMarkChangePopup.h"
#include "game/guild/office/GuildMarkPicker.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/hud/HUD.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/RequestId.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/OpenDeed.h"
#include "game/net/requests/Ranking.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/mail/MailPopup.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"
#include "harness/ArenaPlay.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "harness/StagePlay.h"
#include "harness/TowerPlay.h"
#include "harness/monkey/Phone.h"

// The game dies at each request of a deed, before it is sent or after its answer is lost. The next start must find the
// deed done or not begun, and so must every later one, whatever has been done since.

namespace kestrune {
namespace {

// Notes what would be left if the game died now, before each request and before its answer.
class WatchedTransport : public HttpTransport {
 public:
  WatchedTransport(const Phone& phone, std::vector<Phone::Disk>& deaths) : phone(phone), deaths(deaths) {}

  std::shared_ptr<const HttpReply> Send(HttpCall call) override {
    const auto reply = std::make_shared<HttpReply>();
    calls.push_back({std::move(call), reply});
    return reply;
  }
  HttpReply SendAndWait(HttpCall call) override {
    const bool isDeed = !call.address.ends_with("/user/ping") && !call.address.ends_with("/user/update/gamelog");
    if (isDeed) NoteDeath();
    HttpReply answer = network.SendAndWait(std::move(call));
    if (isDeed) NoteDeath();
    return answer;
  }
  void Pump() override {
    for (auto& [call, waiting] : std::exchange(calls, {}))
      if (const std::shared_ptr<HttpReply> reply = waiting.lock()) *reply = SendAndWait(std::move(call));
  }

 private:
  void NoteDeath() {
    Phone::Disk disk = phone.ReadDisk();
    if (deaths.empty() || deaths.back() != disk) deaths.push_back(std::move(disk));
  }

  const Phone& phone;
  std::vector<Phone::Disk>& deaths;
  CurlTransport network;
  std::vector<std::pair<HttpCall, std::weak_ptr<HttpReply>>> calls;
};

struct Deed {
  std::string name;
  // `prepare` leads to where the result can be counted, at the next start too.
  std::function<void()> prepare, act;
  std::function<std::string()> count;
  // What precedes the deed.
  std::function<void()> begin = [] {};
  // The game also dies in each of the seconds in which a fight's result is shown.
  int shownFor = 0;
};

void PrintTo(const Deed& deed, std::ostream* out) {
  *out << deed.name;
}

class KillTest : public testing::TestWithParam<Deed> {
 protected:
  static void Settle(Phone& phone) {
    do phone.Wait(0.2f);
    while (phone.IsRunning() && Root::Instance()->HttpRequest->IsBusy());
  }
  // Starts the game and goes to where the deed's result can be counted.
  static std::string Count(Phone& phone) {
    phone.Start(0, 1);
    for (int frame = 0; frame < 3000 && phone.IsRunning() && !BootedGame::IsIn("Stage"); ++frame) phone.Step();
    if (!phone.IsRunning() || !BootedGame::IsIn("Stage")) throw std::runtime_error("the game does not start");
    Root::Instance()->HUD->ContentUI->CloseAllContent();
    GetParam().prepare();
    Settle(phone);
    return GetParam().count();
  }
  // Settles as many other claims, fights and donations as the saved state remembers for a device.
  static void DoOtherDeeds(Phone& phone) {
    for (int deeds = 0; deeds < 16; ++deeds) SaveSettled(MakeRequestId(), [] {});
    Settle(phone);
  }
};

TEST_P(KillTest, LeavesADeedDoneOrNotBegun) {
  const Deed& deed = GetParam();
  std::string before, after;
  std::vector<Phone::Disk> deaths;
  std::int64_t time = RunningGame::StartTime;
  {
    Phone phone(time);
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-month");
    before = Count(phone);
    deed.begin();
    Settle(phone);
    Root::Instance()->SaveManger->Save(true);
    std::unique_ptr<HttpTransport>& transport = Root::Instance()->HttpRequest->Transport;
    const auto former = std::exchange(transport, std::make_unique<WatchedTransport>(phone, deaths));
    deed.act();
    for (int second = 0; second < deed.shownFor; ++second) {
      phone.Wait(1);
      deaths.push_back(phone.ReadDisk());
    }
    phone.Wait(8);
    after = deed.count();
    time = phone.Now();
    phone.Kill();
    ASSERT_NE(before, after);
    ASSERT_EQ(Count(phone), after);
  }
  ASSERT_FALSE(deaths.empty());
  for (std::size_t death = 0; death < deaths.size(); ++death) {
    Phone phone(time, deaths[death]);
    const std::string found = Count(phone);
    EXPECT_TRUE(found == before || found == after) << found << " after death " << death << " of " << deaths.size();
    DoOtherDeeds(phone);
    phone.Quit();
    EXPECT_EQ(Count(phone), found) << "after death " << death << " and further deeds";
  }
}

UserData& User() {
  return *Root::Instance()->UserData;
}

void VisitOffice() {
  Root::Instance()->LoadVillage(true);
  BootedGame::RunUntil([] { return BootedGame::IsIn("Village"); });
  GuildPlay::Map().GuildOfficeBtn->Press();
}

// The player is the guild's master, and has made the day's free donation.
void VisitOwnGuild() {
  if (!Membership::HasGuild()) {
    SaveManager::SetValue(User().GuildDonate, 1, UserData::DataType::UserInfo);
    const auto take = [](bool, int, Held<GuildData> guild) { Root::Instance()->GuildInfo->MyGuildData = guild; };
    Root::Instance()->HttpRequest->CreateGuild("Geese", 1, 1, take);
    BootedGame::RunUntil(&Membership::HasGuild);
  }
  VisitOffice();
}

StageManager& Stage() {
  return *StageManager::Instance();
}

// Whoever has no guild yet joins one.
void OpenRaid(Ref<Button> GuildMap::* building) {
  constexpr int AnyGuild = 1;
  BootedGame::Run(Membership::HasGuild() ? GuildPlay::Visit() : GuildPlay::VisitAsMember(AnyGuild));
  (GuildPlay::Map().*building)->Press();
}

void FightRaid(void (Root::*load)()) {
  (Root::Instance()->*load)();
  BootedGame::Run(GuildPlay::Fight());
  Stage().Hero->Invincible = true;
}

void EndRaid() {
  Stage().GuildDungeonDamage = 5000;
  Outcomes::GuildTimeOut();
}

const Deed deeds[] = {
    {"MailClaim", [] { Root::Instance()->HUD->ActivateMailPopup(); },
     [] { Root::Instance()->HUD->MailPopup->GetAllMailReward(); },
     [] { return fmt::format("{} rubies, {} mails", User().Dia, Root::Instance()->Mail->MailDatas.size()); }},
    {"Summon", [] { Root::Instance()->HUD->ContentUI->object->Show(), ContentUI::Instance().ActivateSummonPopup(); },
     [] { ContentUI::Instance().SummonPopup->SummonButtons.at(0)->Press(); },
     [] {
       const UserData& user = User();
       int cards = 0;
       for (const auto& [id, card] : user.HeroSkillDic) cards += card.Exp;
       for (const auto& [id, card] : user.CoworkerDic) cards += card.Exp;
       return fmt::format("{} and {} tickets, {} cards", user.SkillTicket, user.CoworkerTicket, cards);
     }},
    {"Link", [] { SignIn::Use<ScriptedSignIn>(); },
     [] {
       Root::Instance()->HUD->ActivatePlatformSelect();
       Root::Instance()->HUD->PlatformSelectWindow->AppleLoginBtn->Press();
     },
     [] {
       return fmt::format("{} rubies, {}", User().Dia, User().GetAccountInfo(UserData::AccountInfoType::LoginType));
     }},
    {"Founding", VisitOffice,
     [] {
       const GuildOfficePopup& office = GuildOfficePopup::Instance();
       office.GuildList->CreateButton->Press();
       office.GuildCreate->GuildName->SetTyped("Geese");
       office.GuildCreate->CreateBtn->Press();
       Onlooker::Press("OKBtn");
     },
     [] { return fmt::format("{} rubies, {}", User().Dia, Membership::HasGuild() ? "a member" : "alone"); }},
    {"GuildMark", VisitOwnGuild,
     [] {
       const GuildOfficePopup& office = GuildOfficePopup::Instance();
       office.MyGuildInfo->MarkEditButton->Press();
       office.GuildMarkChangePopup->GuildMark->Flags.at(2)->Press();
       office.GuildMarkChangePopup->ChangeBtn->Press();
       Onlooker::Press("OKBtn");
     },
     [] { return fmt::format("{} rubies, flag {}", User().Dia, Membership::Guild().Flag); }},
    {"Donation", VisitOwnGuild,
     [] {
       GuildPlay::Map().GuildDonateBtn->Press();
       ContentUI::Instance().GuildDonationPopup->DonationBtn->Press();
       Onlooker::Press("OKBtn");
     },
     [] {
       const UserData& user = User();
       return fmt::format("{} rubies, {} donations, {} coins, {} exp", user.Dia, user.GuildDonate, user.GuildCoin,
                          Membership::Guild().Exp);
     }},
    {"ArenaFight", ArenaPlay::OpenLobby, Outcomes::ArenaTimeOut,
     [] {
       const UserData& user = User();
       return fmt::format("{} points, {} coins, {} records", ArenaRanks().myData->Score, user.PVPCoin,
                          user.PVPRecords.size());
     },
     ArenaPlay::StartFight, 5},
    {"TowerFloor", [] { BootedGame::Run(TowerPlay::OpenLobby()); }, StagePlay::KillBosses,
     [] {
       return fmt::format("floor {} is next, {} coins, best {}", TowerSeason::ChallengeFloor(), User().TowerCoin,
                          User().BestTowerFloor);
     },
     [] {
       const int floor = TowerPlay::Lobby().challengeFloor;
       TowerPlay::PressStart();
       BootedGame::Run(TowerPlay::FloorStart(floor));
       BootedGame::Run(StagePlay::BossFight());
     },
     5},
    {"GuildBoss", [] { OpenRaid(&GuildMap::GuildBossBtn); }, EndRaid,
     [] {
       return fmt::format("{} damage, {} keys", ContentUI::Instance().GuildBossPopup->MyRankData->Score,
                          User().JewelKey2);
     },
     [] { FightRaid(&Root::LoadGuildBoss); }, 5},
    {"GuildDungeon", [] { OpenRaid(&GuildMap::GuildDungeonBtn); }, EndRaid,
     [] {
       return fmt::format("{} damage, {} tears", ContentUI::Instance().GuildDungeonPopup->MyRankData->Score,
                          User().DragonTear);
     },
     [] { FightRaid(&Root::LoadGuildDungeon); }, 5},
    {"WorldBoss",
     [] {
       Root::Instance()->HUD->WorldBossButton->Press();
       BootedGame::RunUntil([] { return IsOpen(ContentUI::Instance().WorldBossSettingPopup); });
     },
     [] { WorldBoss::Instance()->EndWithResult(); },
     [] {
       const Ranking& ranks = *Root::Instance()->Ranking;
       return fmt::format("{} damage today, {} this week, {} pies", ranks.WorldBossRankInfo.MyRankData()->Score,
                          ranks.WorldBossWeeklyRankInfo.MyRankData()->Score, User().DragonPie);
     },
     [] {
       ContentUI::Instance().WorldBossSettingPopup->PlayBtn->Press();
       BootedGame::RunUntil([] {
         if (const auto dishes = ContentUI::Instance().DishSelectPopup; IsOpen(dishes)) dishes->CloseBtn->Press();
         return WorldBoss::Instance() && WorldBoss::Instance()->Overlay().MyScore > 0;
       });
     },
     5},
};
INSTANTIATE_TEST_SUITE_P(Deeds, KillTest, testing::ValuesIn(deeds), [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace kestrune
