#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"

namespace kestrune {

namespace {

template <class T>
void Await(const Task<T>& task) {
  while (!task.IsDone())
    if (!Tasks::Pump()) std::this_thread::yield();
}

}  // namespace

TEST(Tasks, BringResultsAndErrorsBackToTheMainThread) {
  const auto main = std::this_thread::get_id();
  const auto good = Tasks::Run([] { return std::this_thread::get_id(); });
  const auto bad = Tasks::Run([]() -> int { throw std::runtime_error("no disk"); });
  std::thread::id follower;
  good.Then([&] { follower = std::this_thread::get_id(); });
  EXPECT_FALSE(good.IsDone());
  EXPECT_THROW(good.Result(), std::logic_error);
  Await(good);
  Await(bad);
  EXPECT_NE(good.Result(), main);
  EXPECT_EQ(follower, main);
  EXPECT_TRUE(bad.HasFailed());
  EXPECT_EQ(bad.ErrorText(), "no disk");
  EXPECT_THROW(bad.Result(), std::runtime_error);
}

TEST(Tasks, WaitForAllOfSeveral) {
  std::atomic<int> sum = 0;
  std::vector<Task<>> tasks;
  for (int i = 1; i <= 100; ++i)
    tasks.push_back(Tasks::Run([&sum, i] {
      sum += i;
      if (i == 50) throw std::runtime_error("fifty");
    }));
  const auto all = Tasks::WhenAll(tasks);
  Await(all);
  EXPECT_EQ(sum, 5050);
  EXPECT_EQ(all.ErrorText(), "fifty");
  EXPECT_TRUE(Tasks::WhenAll(tasks).IsDone());
  EXPECT_TRUE(Tasks::WhenAll(std::vector<Task<>>()).IsDone());
}

TEST(Tasks, RunActionsInOrderAndSurviveOneThatThrows) {
  std::string order;
  int errors = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++errors; });
  std::thread([&] {
    Tasks::RunOnMainThread([&] { order += "a"; });
    Tasks::RunOnMainThread([&] {
      Tasks::RunOnMainThread([&] { order += "d"; });
      order += "b";
    });
    Tasks::RunOnMainThread([] { throw std::runtime_error("no"); });
    Tasks::RunOnMainThread([&] { order += "c"; });
  }).join();
  EXPECT_EQ(order, "");
  EXPECT_TRUE(Tasks::Pump());
  EXPECT_EQ(order, "abcd");
  EXPECT_EQ(errors, 1);
  EXPECT_FALSE(Tasks::Pump());
}

}  // namespace kestrune
