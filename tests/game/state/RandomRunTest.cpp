#include <cstdlib>
#include <random>

#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "game/state/documents/Topics.h"
#include "server/TestControl.h"
#include "tests/game/state/AppRun.h"
#include "tests/game/state/NewDevice.h"

// Plays on while the server fails, the app is paused, ended and killed, and files are damaged. Each action leaves its
// number in the topic or asset that it changes, so that a restart shows how much has come through.

namespace kestrune {
namespace {

using Topic = UserData::DataType;

struct Trace {
  Topic topic;
  int UserData::* field;
  Item asset{};
};
constexpr Trace traces[] = {
    {Topic::Property, &UserData::MembershipStar},
    {Topic::UserInfo, &UserData::NickChange},
    {Topic::Farm, &UserData::FarmExp},
    {Topic::Cook, &UserData::CookExp},
    {Topic::Temple, &UserData::TempleExp},
    {Topic::Store, &UserData::EquipmentStepup},
    {Topic::Item, &UserData::TowerCoin, Item::TowerCoin},
    {Topic::Item, &UserData::EventCoin, Item::EventCoin},
};
constexpr int traceCount = std::size(traces);

class RandomRunTest : public NewDevice, public testing::TestWithParam<unsigned> {
 protected:
  // Random numbers of its own, so that a seed's actions do not depend on what else the game draws.
  int Between(int min, int max) { return std::uniform_int_distribution(min, max)(chance); }
  int Below(int end) { return Between(0, end - 1); }

  void Act(int number) {
    Root& root = app->root;
    const int place = Below(traceCount);
    const Trace& trace = traces[place];
    made[place] = number;
    trace.topic == Topic::Item ? SaveManager::SetAssetEncrypted(app->user.*trace.field, number, trace.asset)
                               : SaveManager::SetValue(app->user.*trace.field, number, trace.topic);
    const std::function<void()> deeds[] = {
        [&] { root.AddGold(Between(-500, 1'000'000'000)); },
        [&] { root.AddDia(Between(-50, 60)); },
        [&] { root.AddCoworkerCard(Below(20)); },
        [&] { root.AddHeroSkillCard(Below(20)); },
        [&] { root.AddJewel(Below(20)); },
        [&] { root.AddDailyQuestProgress(DailyQuestType::KillEnemy, 1); },
        [&] { app->user.AddBlockedUser({Below(9), "Troll"}); },
        [&] { app->user.RemoveBlockedUser(Below(9)); },
        [&] {
          if (app->user.InvenEquipmentDic.size() < 60) root.AddEquipment(root.GetEquipmentEID());
        },
    };
    deeds[Below(std::size(deeds))]();
  }

  void AddFault() {
    using Cut = Fault::Cut;
    const Fault faults[] = {{.httpStatus = 500},  {.cut = Cut::Request},    {.cut = Cut::Reply},
                            {.unreadable = true}, {.delayMilliseconds = 5}, {.result = -9999}};
    const char* const paths[] = {"/user/update/savedata", "/user/update_assets", ""};
    Fault fault = faults[Below(std::size(faults))];
    fault.path = paths[Below(std::size(paths))];
    fault.times = fault.result ? 1 : Between(1, 5);
    server.Control().Add(fault);
  }

  // What is no longer marked, the server has promised to keep.
  void NotePromises() {
    for (int place = 0; place < traceCount; ++place) {
      const Trace& trace = traces[place];
      // After a kill, the amounts in the Time document count.
      const Topic topic = trace.topic == Topic::Item ? Topic::Time : trace.topic;
      if (!app->saves.ChangedDataTypes.Contains(topic) && !app->saves.ChangedAssetTypes.Contains(trace.asset))
        promised[place] = made[place];
    }
  }

  void Restart() {
    if (app && Below(4) == 0) Damage(Below(2) ? "Account.dat" : "Account.bak");
    do {
      app.emplace(server, 6, Below(1000));
      ASSERT_EQ(app->user.LoadError, "");
      ASSERT_LT(++starts, 1000);
    } while (!app->user.DataInit);
    const std::string now = app->user.GetAccountInfo(UserData::AccountInfoType::AccountID);
    if (account.empty()) account = now;
    ASSERT_EQ(now, account);
    for (int place = 0; place < traceCount; ++place) {
      const int loaded = app->user.*traces[place].field;
      ASSERT_GE(loaded, promised[place]) << "trace " << place;
      ASSERT_LE(loaded, made[place]) << "trace " << place;
      promised[place] = made[place] = loaded;
    }
    app->root.RemoteData->AutoSaveTime = 2;
    app->root.StartAutoSave();
  }

  // Takes the remaining faults from the server first, so that the last save succeeds.
  void QuitInPeace() {
    for (const char* path : {"/user/update/savedata", "/user/update_assets"})
      while (server.Control().TakeFault(path)) continue;
    app->root.OnApplicationQuit();
    ASSERT_TRUE(app->IsSaved());
  }

  static std::map<Topic, std::string> Documents(UserData& user) {
    std::map<Topic, std::string> documents;
    for (const Topic topic : AllTopics) documents[topic] = user.GetSaveData(topic);
    return documents;
  }

  std::mt19937 chance{GetParam()};
  GameServer server{{.clock = [] { return RunningGame::StartTime; }}};
  std::optional<AppRun> app;
  std::array<int, traceCount> made{}, promised{};
  std::string account;
  int starts = 0;
};

TEST_P(RandomRunTest, EndsWithServerDeviceAndMemoryAgreeing) {
  constexpr int actions = 3000;
  Random::Seed(GetParam());
  ASSERT_NO_FATAL_FAILURE(Restart());
  for (int number = 1; number <= actions; ++number) {
    Act(number);
    const int roll = Below(1000);
    if (roll < 80) {
      app->saves.Save();
    } else if (roll < 100) {
      AddFault();
    } else if (roll < 110) {
      app->root.OnApplicationPause(true);
      app->root.OnApplicationPause(false);
    } else if (roll < 112) {
      app->root.OnApplicationQuit();
    }
    app->Step(Between(0, 1));
    NotePromises();
    const bool isGone = roll >= 110 && roll < 116;
    if (isGone || app->HasEnded()) ASSERT_NO_FATAL_FAILURE(Restart()) << "after action " << number;
  }
  EXPECT_GT(starts, 10);

  ASSERT_NO_FATAL_FAILURE(QuitInPeace());
  const auto inMemory = Documents(app->user);
  ASSERT_TRUE(app->user.SaveAllData());
  ASSERT_NO_FATAL_FAILURE(Restart());
  for (const auto& [topic, document] : Documents(app->user)) EXPECT_EQ(document, inMemory.at(topic));

  UserData& onDevice = *(app->root.UserData = Held<UserData>::Make());
  onDevice.LoadUserData();
  while (!onDevice.DataInit && onDevice.LoadError.empty()) Tasks::Pump();
  for (const auto& [topic, document] : Documents(onDevice)) EXPECT_EQ(document, inMemory.at(topic));
}

// SEED=number tries another run.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomRunTest,
                         testing::Values(std::getenv("SEED") ? std::atoi(std::getenv("SEED")) : 1, 2));

}  // namespace
}  // namespace kestrune
