#include "game/net/requests/OpenDeed.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/net/RequestId.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenNote.h"
#include "game/net/requests/OpenReport.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

constinit const OpenDeed OpenDeed::Link{"Link"}, OpenDeed::Founding{"Founding"}, OpenDeed::GuildMark{"GuildMark"},
    OpenDeed::Donation{"Donation"};

OpenNote OpenDeed::Note() const {
  return OpenNote(fmt::format("OpenDeed/{}", name));
}

void OpenDeed::Begin(const Json& details) const {
  Note().Save(Json::MakeObject({{"request", MakeRequestId()}, {"details", details}}));
}

std::optional<Json> OpenDeed::Details() const {
  const auto note = Note().Load();
  return note ? std::optional((*note)["details"]) : std::nullopt;
}

void OpenDeed::Forget() const {
  Note().Forget();
}

void OpenDeed::Settle(const std::function<void()>& part) const {
  part();
  const auto note = Note().Load();
  if (!note) return;
  const std::string request = ServerText((*note)["request"]);
  SaveSettled(request, [this, request] { Note().Forget(request); });
}

void OpenDeed::Resume(const std::function<bool(const Json& details)>& isDone, const std::function<void()>& part) const {
  if (const auto details = Details()) isDone(*details) ? Settle(part) : Forget();
}

void SaveSettled(std::string requestId, std::function<void()> saved) {
  // What is done here must not push out the requests of another device, which may yet look for them.
  constexpr int keptOfDevice = 16, kept = 64;
  const Root& root = *Root::Instance();
  std::vector<std::string> settled = root.UserData->SettledClaims;
  settled.push_back(std::move(requestId));
  // What this device will still look for stays, however much is done before the next save gets through.
  std::vector<std::string> open = OpenNote::Requests();
  for (const OpenReport& report : OpenReport::LoadAll()) open.push_back(report.SavedBy);
  const auto isDone = [&](const std::string& request) { return !std::ranges::count(open, request); };
  const auto isOwn = [&, device = DeviceNumber()](const std::string& request) {
    return request.starts_with(device) && isDone(request);
  };
  while (std::ranges::count_if(settled, isOwn) > keptOfDevice) settled.erase(std::ranges::find_if(settled, isOwn));
  while (std::ranges::count_if(settled, isDone) > kept) settled.erase(std::ranges::find_if(settled, isDone));
  SaveManager::SetValue(root.UserData->SettledClaims, std::move(settled), UserData::DataType::Time);
  root.SaveManger->SaveAsset(false);
  root.SaveManger->SaveDatas(false, std::move(saved));
}

}  // namespace kestrune
