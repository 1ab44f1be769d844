/*
 * Runs the local reminders and the push token against scripted devices that record what is asked
 * of them. The tests set the wall clock, the settings or the scripted answers, call a manager or
 * add a new one to stand for another start of the app, and then read back the reminders, channels
 * and token. Some results come only after frames have been stepped, hence the waits.
 */
#include <ctime>

#include "engine/device/ScriptedNotifications.h"
#include "engine/device/ScriptedPushMessages.h"
#include "engine/device/ScriptedSocialAnalytics.h"
#include "game/app/services/LocalNotificationManager.h"
#include "game/app/services/PushTokenManager.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class NotificationsTest : public PlaceTest {
 protected:
  // Members are initialized before this body runs, so the scripted devices are in place when the
  // first frame is stepped.
  NotificationsTest() { Step(); }

  static void SetWallClock(int hour, int minute) {
    // The year counts from 1900 and the month from zero, which makes this 15 January 2025. mktime
    // reads the fields as local time, and -1 leaves daylight saving for it to work out.
    std::tm time{};
    time.tm_year = 125;
    time.tm_mday = 15;
    time.tm_hour = hour;
    time.tm_min = minute;
    time.tm_isdst = -1;
    Time::SetDeviceSeconds(std::mktime(&time));
  }
  std::vector<int> MinutesAhead() const {
    std::vector<int> minutes;
    // Adding 30 rounds to the nearest minute, so a reminder 3599 s ahead counts as 60 minutes and
    // not 59.
    for (const auto& [id, reminder] : device.Reminders) minutes.push_back((reminder.seconds + 30) / 60);
    return minutes;
  }

  ScriptedNotifications& device = Notifications::Use<ScriptedNotifications>();
  ScriptedPushMessages& push = PushMessages::Use<ScriptedPushMessages>();
  LocalNotificationManager& reminders = *root->localNotification;
};

TEST_F(NotificationsTest, RemindsAtNineAndEighteenOfTodayAndTomorrow) {
  // At 8:59 the four times lie 1, 541, 1441 and 1981 minutes ahead. A time that is just now counts
  // as past, so 9:00 leaves three, and 19:00 leaves only tomorrow's two. Each call replaces the
  // reminders of the one before.
  const struct {
    int hour, minute;
    std::vector<int> ahead;
  } cases[] = {{8, 59, {1, 541, 1441, 1981}}, {9, 0, {540, 1440, 1980}}, {19, 0, {840, 1380}}};
  for (const auto& [hour, minute, ahead] : cases) {
    SetWallClock(hour, minute);
    reminders.SetLoginRewardNotifications();
    EXPECT_EQ(MinutesAhead(), ahead);
  }
  const Notifications::Reminder& first = device.Reminders.begin()->second;
  EXPECT_EQ(first.title, Text(92250));
  EXPECT_EQ(first.text, Text(92251));
  EXPECT_TRUE(device.Channels.contains(first.channel));

  // With this value the call schedules nothing and leaves the reminders of 19:00 as they were; a
  // new set at 8:00 would be 60, 600, 1500 and 2040.
  Settings::SetInt("PushM", 1);
  SetWallClock(8, 0);
  reminders.SetLoginRewardNotifications();
  EXPECT_EQ(MinutesAhead(), (std::vector{840, 1380}));
}

TEST_F(NotificationsTest, AKindHasOneReminderWithADelayAndRepeatThatTheDeviceTakes) {
  // A delay of 0 is raised to 1 s, and a repeat of 30 s is dropped while one of 60 s is kept. The
  // second pass replaces the first one's reminder, since both are of one kind.
  for (const auto& [delay, repeat, seconds, repeats] : {std::array{0, 30, 1, 0}, {2, 60, 2, 60}}) {
    reminders.SetLocalNotification(NotificationType::TEST, "", "", delay, {}, {}, repeat);
    ASSERT_EQ(device.Reminders.size(), 1u);
    EXPECT_EQ(device.Reminders.begin()->second.seconds, seconds);
    EXPECT_EQ(device.Reminders.begin()->second.repeatSeconds, repeats);
  }
  EXPECT_EQ(Settings::GetText("LocalNotificationMap"),
            fmt::format(R"({{"androidItems":[{{"key":"TEST","value":{}}}]}})", device.Reminders.begin()->first));
}

TEST_F(NotificationsTest, ALaterRunCancelsWhatAnEarlierOneScheduled) {
  reminders.SetLoginRewardNotifications();
  // The new manager has scheduled nothing itself. Its start must leave the reminders alone, yet it
  // must be able to cancel them.
  const Ref<LocalNotificationManager> later = Object::Make("later")->Add<LocalNotificationManager>();
  Step();
  EXPECT_FALSE(device.Reminders.empty());
  later->CancelLoginRewardNotifications();
  EXPECT_TRUE(device.Reminders.empty());
}

TEST_F(NotificationsTest, NewerSystemsAreAskedForPermissionAndGetTheChannelWhateverTheAnswer) {
  // Level 32 needs no permission, so the channel is there at once. At level 33 one request is made
  // unless the permission is held already, and the channel comes with the grant, or after 10 s
  // without one.
  const struct {
    int level;
    float grantedAfter;
    int requests;
    double channelAfter;
  } cases[] = {{32, 99, 0, 0}, {33, 0, 0, 0}, {33, 3, 1, 3}, {33, 99, 1, 10}};
  for (const auto& [level, grantedAfter, requests, channelAfter] : cases) {
    device.Level = level;
    device.Channels.clear();
    Object::Make("start")->Add<LocalNotificationManager>();
    const double granted = Time::RealNow() + grantedAfter;
    // The wait calls this again and again, so it also plays the user's answer and grants the
    // permission once its time has come.
    const auto hasChannel = [&] {
      device.IsGranted = Time::RealNow() >= granted;
      return !device.Channels.empty();
    };
    // Each of the fifty waits may end a frame late.
    EXPECT_NEAR(WaitUntil(hasChannel), channelAfter, 0.9);
    EXPECT_EQ(std::exchange(device.PermissionRequests, 0), requests);
  }
}

TEST(NotificationBounds, AnUnknownSystemIsWithinAll) {
  // Takes the level, then the lowest and highest allowed; both ends are included, and an empty one
  // sets no bound.
  const auto allows = LocalNotificationManager::IsAndroidSdkAllowed;
  EXPECT_TRUE(allows(-1, 30, 31) && allows(30, 30, 30) && allows(30, {}, {}));
  EXPECT_FALSE(allows(29, 30, {}) || allows(32, {}, 31));
}

TEST_F(NotificationsTest, TheTokenFollowsThePushSwitchAtEachStart) {
  auto& social = SocialAnalytics::Use<ScriptedSocialAnalytics>();
  for (const int off : {0, 1}) {
    Settings::SetInt("PushM", off);
    Object::Make("start")->Add<PushTokenManager>();
    Wait(0.1f);
    EXPECT_EQ(push.Token.empty(), bool(off));
  }
  EXPECT_EQ(social.Starts, 1);
  EXPECT_EQ(social.Activations, 2);
}

TEST_F(NotificationsTest, TheTokenIsAskedForAgainUntilItComes) {
  Wait(0.1f);
  push.NextOutcome = Script::Outcome::Failure;
  const RoutineHandle fetching = root->StartRoutine(root->PushToken->FetchTokenWithRetries(5, 1));
  // The tries at 0 s and about 1 s fail. The answer changes at 1.5 s, so the try at about 2 s gets
  // the token, half a second later.
  Wait(1.5f);
  push.NextOutcome = Script::Outcome::Success;
  EXPECT_NEAR(WaitUntil([&] { return fetching.IsDone(); }), 0.55, 0.06);
}

}  // namespace
}  // namespace kestrune
