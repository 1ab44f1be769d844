#include "game/net/requests/OpenSave.h"

#include <fmt/format.h>

#include <atomic>
#include <concepts>
#include <mutex>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "game/app/Root.h"
#include "game/net/RequestId.h"
#include "game/net/ServerValue.h"
#include "game/rules/TimeManager.h"
#include "game/state/storage/RecordFile.h"
#include "game/state/storage/SavedTopics.h"

namespace kestrune {
namespace {

constexpr std::int64_t LongestTrouble = 3600;

// Writing may take place in the background. Whatever the order there, the last call's result stays.
std::mutex mutex;
std::atomic<int> lastCall;

template <std::invocable Change>
auto AsLast(Change change) {
  return [call = ++lastCall, change = std::move(change)] {
    const std::lock_guard lock(mutex);
    if (call == lastCall) change();
  };
}

// One for each account: while the server does not list a player's channel, he plays on another.
RecordFile FileOf(const UserData& state) {
  const Json account(state.GetAccountInfo(UserData::AccountInfoType::AccountID));
  return RecordFile(fmt::format("OpenSave{}", ServerNumber<std::int64_t>(account, 0)));
}

Json Load(const RecordFile& file) {
  Json kept;
  file.Load([&kept](const Json& record) { kept = record; });
  return kept;
}

Json SavedTime(const Json& tables) {
  return ServerJson(tables[UserData::GetSaveTable(UserData::DataType::Time)]);
}

// An older version of the game writes no count.
std::int64_t CountOf(const Json& record) {
  return ServerNumber<std::int64_t>(record["SaveCount"], 0);
}

}  // namespace

void OpenSave::Keep(const UserData& state, std::string_view body, bool mayEnd) {
  JsonWriter record;
  record.BeginObject()
      .Member("Account", NameOfAccount(state))
      .Member("LoadedSave", state.LoadedSave)
      .Member("SaveCount", state.SaveCount)
      .Member("Upload", body)
      .EndObject();
  const auto write = AsLast([file = FileOf(state), text = std::move(record.Text())] { file.Save(text); });
  mayEnd ? write() : void(Tasks::Run(write));
}

void OpenSave::Forget(const UserData& state) {
  AsLast([file = FileOf(state)] { file.Delete(); })();
}

bool OpenSave::NoteRefusal(const UserData& state) {
  const RecordFile file = FileOf(state);
  Json kept = kestrune::Load(file);
  // The server's, as the login has told it. The device's own clock may be changed between two starts.
  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  const auto since = ServerNumber<std::int64_t>(kept["RefusedSince"], now);
  if (now >= since + LongestTrouble) {
    Forget(state);
    return true;
  }
  // The clock may have been put back.
  kept.Set("RefusedSince", std::min(since, now));
  AsLast([file, text = kept.Write()] { file.Save(text); })();
  return false;
}

std::string OpenSave::NameOf(const Json& tables) {
  const Json saved = SavedTime(tables);
  return fmt::format("{} {}", CountOf(saved), ServerText(saved["LastPlayTime"]));
}

std::optional<std::string> OpenSave::Load(const UserData& state, const Json& tables) {
  const Json kept = kestrune::Load(FileOf(state)), saved = SavedTime(tables);
  if (kept.IsNull() || ServerText(kept["Account"]) != NameOfAccount(state)) return {};

  // A server that has lost every save has no later one.
  const bool isUnchanged = tables.IsNull() || NameOf(tables) == ServerText(kept["LoadedSave"]);
  const bool isOwn = ServerText(saved["SavedBy"]) == DeviceNumber() && CountOf(saved) < CountOf(kept);
  if (isUnchanged || isOwn) {
    Log::Info("What was played without a connection is saved first");
    return ServerText(kept["Upload"]);
  }
  Log::Info("What was played without a connection is dropped: the server has it, or a later save");
  Forget(state);
  return {};
}

}  // namespace kestrune
