#include "harness/UploadCheck.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "server/TestControl.h"

namespace kestrune {
namespace {

// More than can pass between the writing of an upload and its arrival, a few frames later.
constexpr std::size_t KeptMoments = 400;

// What the clock and the fight behind the windows may change in the very frame of an upload.
bool IsMoving(std::string_view key) {
  constexpr std::string_view Keys[] = {"LastPlayTime",   "OfflineTime",    "Gold",           "Exp",
                                       "Stat",           "CurrentStage",   "KillCount",      "CurrentSection",
                                       "DailyKillCount", "WeeklyQuestDic", "DroppedItemList"};
  return std::ranges::count(Keys, key);
}

}  // namespace

UploadCheck::UploadCheck(TestControl& server, const std::string& file) : server(server), serverData(file) {
  // Twice a frame: what a press has saved may change again in its frame, as when the clock ends a timer that was just
  // shortened.
  for (const Phase phase : {Phase::Input, Phase::EndOfFrame}) World::Get().Add<Eye>(phase, self);
}

void UploadCheck::Look() {
  const Root* root = PlayedRoot();
  if (!root || !IsLoaded(*root)) return;
  for (const ServerRequest& request : server.TakeRequests()) {
    const bool bringsDocuments = request.path.ends_with("/user/update/savedata");
    if (bringsDocuments) DisturbNext();
    if (bringsDocuments || request.path.ends_with("/user/update_assets")) Compare(*root->UserData);
  }
  // The body of an upload is written some frames before it is sent, and perhaps before anything changed in its frame.
  const std::uint64_t changedAt = root->SaveManger->ChangedDataTypes.Now();
  if (std::exchange(lookedAt, changedAt) == changedAt) return;
  moments.emplace_back(*root->UserData);
  if (moments.size() > KeptMoments) moments.erase(moments.begin() + 1);
}

// Every other upload fails once: its answer is lost, or the server is in trouble.
void UploadCheck::DisturbNext() {
  switch (++documents % 4) {
    case 1: return server.Add({.path = "/user/update/savedata", .cut = Fault::Cut::Reply});
    case 3: return server.Add({.path = "/user/update/savedata", .httpStatus = 500});
  }
}

void UploadCheck::Compare(UserData& state) {
  ++Accepted;
  const auto loaded = LoadSavedState(state, serverData);
  if (!loaded->DataInit) return Log::Error("The upload cannot be loaded: {}", loaded->LoadError);
  const StateMoment saved(*loaded);
  std::optional<std::vector<std::string>> least;
  if (moments.empty()) return;
  for (auto played = moments.rbegin(); played != moments.rend(); ++played) {
    std::vector<std::string> changes = played->Changes(saved);
    std::erase_if(changes, IsMoving);
    if (changes.empty()) {
      moments.erase(moments.begin(), played.base() - 1);
      return;
    }
    if (!least || changes.size() < least->size()) least = std::move(changes);
  }
  Log::Error("An upload leaves a state that the player never had: {}", fmt::join(*least, " "));
}

}  // namespace kestrune
