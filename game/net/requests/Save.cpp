#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <iterator>
#include <type_traits>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/RequestId.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenSave.h"
#include "game/rules/TimeManager.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

constexpr std::string_view SavePath = "/user/update/savedata", AssetPath = "/user/update_assets";

// Pausing and quitting must not keep the system waiting: each upload has this long in all. There are two, or three when
// none has been accepted since the last pause.
constexpr double BlockingSeconds = 2.5;
// The same while the player is told that the server does not answer: the device keeps the state.
constexpr double HopelessSeconds = 1;
constexpr double SecondsBetweenCopies = 30;
// Stands for the result of an answer with a status outside 200 to 299.
constexpr int BadStatus = -100000;

std::string_view PathOf(DataType) {
  return SavePath;
}
std::string_view PathOf(Item) {
  return AssetPath;
}

std::string MakeBody(UserData& state, const std::vector<DataType>& dataTypes) {
  // By the clock: a kept state that could not be deleted then counts less than all that is saved later.
  state.SaveCount = std::max(state.SaveCount + 1, Time::DeviceSeconds());
  state.SavedBy = DeviceNumber();
  JsonWriter body;
  body.BeginObject().Key("savedata").BeginList();
  for (const DataType type : dataTypes) {
    const std::string_view table = UserData::GetSaveTable(type);
    if (table.empty()) continue;
    body.BeginObject().Member("type", table).Key("data");
    if (type == DataType::Property) {
      // The server shows this document to other players, by this key.
      body.BeginObject().Key(ProfileKey).Raw(state.GetSaveData(type)).EndObject();
    } else {
      body.Raw(state.GetSaveData(type));
    }
    body.EndObject();
  }
  return std::move(body.EndList().EndObject().Text());
}

std::string MakeBody(const UserData& state, const std::vector<Item>& itemTypes) {
  JsonWriter body;
  body.BeginObject().Key("assets").BeginList();
  for (const Item type : itemTypes)
    body.BeginObject().Member("index", int(type)).Member("value", state.GetAsset(type)).EndObject();
  return std::move(body.EndList().EndObject().Text());
}

void Keep(UserData& state, bool mayEnd) {
  // The server's list may lack amounts that these documents bring.
  state.AreAssetsListed = false;
  OpenSave::Keep(state, MakeBody(state, {std::begin(AllTopics), std::end(AllTopics)}), mayEnd);
}

// A price and its goods may lie in different topics. So a body of the present state brings all that has changed by now,
// not only what had changed when the save was asked for.
void AddChanged(std::vector<DataType>& types) {
  const Ref<SaveManager> saves = Root::Instance()->SaveManger;
  if (!saves) return;
  for (const DataType type : saves->ChangedDataTypes.List())
    if (!std::ranges::count(types, type)) types.push_back(type);
}
// The documents bring the assets, too, so the list of the assets need not be complete.
void AddChanged(std::vector<Item>&) {}

// After a long pause the old token is worth nothing, and a refused save would end the play.
bool IsTokenBeingRenewed() {
  return Root::Instance()->TimeManager->refreshingToken;
}

// The frame's clock stands still during a blocking upload.
double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

void HttpRequest::GetSaveData(std::function<void(const Json& data)> callback) {
  JsonWriter body;
  body.BeginObject().Key("savedata").BeginList();
  for (int type = 0; type <= int(DataType::Account); ++type)
    if (const auto table = UserData::GetSaveTable(DataType(type)); !table.empty()) body.Value(table);
  body.EndList().EndObject();
  Send({.path = "/user/get/savedata",
        .atStart = true,
        .body = body.Text(),
        // Null is a new player.
        .IsComplete = [](const Json& data) { return data.IsNull() || ServerJson(data).IsObject(); },
        .OnData = callback});
}

void HttpRequest::SendOpenSave(std::string body, std::function<void()> settled) {
  Send({.path = std::string(SavePath),
        .atStart = true,
        .body = std::move(body),
        .compress = true,
        .OnDone =
            [settled] {
              OpenSave::Forget(*Root::Instance()->UserData);
              settled();
            },
        .OnRefusal =
            [this, settled](int result, const Json& reply) {
              const bool isAboutState =
                  !ServerErrorCode::ConcernsSession(result) && result != ServerErrorCode::TOKEN_EXPIRED;
              const bool isGivenUp = isAboutState && OpenSave::NoteRefusal(*Root::Instance()->UserData);
              isGivenUp ? settled() : DoErrorRoutine(result, reply);
            }});
}

void HttpRequest::UpdateSaveData(std::function<void()> callback, std::vector<DataType> dataTypes, bool showLoading) {
  Upload(saves, std::move(callback), std::move(dataTypes), showLoading);
}

void HttpRequest::UpdateAssetData(std::function<void()> callback, std::vector<Item> itemTypes, bool showLoading) {
  Upload(assets, std::move(callback), std::move(itemTypes), showLoading);
}

void HttpRequest::UpdateSaveDatasSynchronously(std::function<void()> callback, std::vector<DataType> dataTypes,
                                               int repeatCount) {
  UploadNow(saves, std::move(callback), std::move(dataTypes), repeatCount);
}

void HttpRequest::UpdateAssetDataSynchronously(std::function<void()> callback, std::vector<Item> itemTypes,
                                               int repeatCount) {
  UploadNow(assets, std::move(callback), std::move(itemTypes), repeatCount);
}

template <class Type>
void HttpRequest::Upload(UploadLine<Type>& line, std::function<void()> callback, std::vector<Type> types,
                         bool showLoading) {
  if (!IsPlaying()) return;
  for (const Type type : types)
    if (std::ranges::find(line.waiting, type) == line.waiting.end()) line.waiting.push_back(type);
  line.callbacks.push_back(std::move(callback));
  if (line.upload.IsDone()) line.upload = StartRoutine(UploadAll(&line, showLoading));
}

template <class Type>
Routine HttpRequest::UploadAll(UploadLine<Type>* line, bool showLoading) {
  // The game may begin anew meanwhile; then the root holds a new player's state until the next login has loaded one.
  const Held<UserData> state = Root::Instance()->UserData;
  while (!line->callbacks.empty()) {
    // An upload that was cut off may yet arrive. It is repeated first, under its old id: once the server has answered
    // that, a late arrival changes nothing. It may also have come in time, so what has been asked for follows.
    const bool isRepeat = !line->open.empty();
    if (!isRepeat) {
      line->open = MakeRequestId();
      line->openTypes = std::exchange(line->waiting, {});
    }
    std::vector<Type> types = line->openTypes;
    const auto makeBody = [&] {
      if (IsPlayed(state.Get())) AddChanged(types);
      return MakeBody(*state, types);
    };
    double nextCopy = 0;
    // A repeat means that there may be no connection.
    const auto remakeBody = [&] {
      if (std::is_same_v<Type, DataType> && Time::RealNow() >= nextCopy) {
        Keep(*state, false);
        nextCopy = Time::RealNow() + SecondsBetweenCopies;
      }
      return makeBody();
    };
    const std::size_t asked = isRepeat ? 0 : line->callbacks.size();
    bool accepted = false;
    co_await Run({.path = std::string(PathOf(Type())),
                  .body = makeBody(),
                  // What changed meanwhile stays marked: the server may have taken the first body after all.
                  .RemakeBody = remakeBody,
                  .requestId = line->open,
                  .compress = std::is_same_v<Type, DataType>,
                  .showLoading = showLoading,
                  .unasked = true,
                  .OnDone = [&accepted] { accepted = true; }});
    if (!accepted) {
      // The game ends or begins anew. The upload may still arrive, so it stays open: the last save repeats it first.
      line->waiting.clear();
      line->callbacks.clear();
      co_return;
    }
    line->open.clear();
    // The answer to a repeat may stand for an older body than the one that was kept.
    if (std::is_same_v<Type, DataType> && !isRepeat && nextCopy == 0) OpenSave::Forget(*state);
    const std::vector<std::function<void()>> answered(std::make_move_iterator(line->callbacks.begin()),
                                                      std::make_move_iterator(line->callbacks.begin() + asked));
    line->callbacks.erase(line->callbacks.begin(), line->callbacks.begin() + asked);
    for (const auto& callback : answered) Answer(callback);
  }
}

// Takes the place of an upload under way: its types are still marked, so they are among `types`.
template <class Type>
void HttpRequest::UploadNow(UploadLine<Type>& line, std::function<void()> callback, std::vector<Type> types,
                            int repeatCount) {
  if (!IsPlaying()) return;
  StopRoutine(line.upload);
  // Cuts the stopped upload's connection before the newer state leaves.
  Transport->Pump();
  line.waiting.clear();
  line.callbacks.push_back(std::move(callback));
  // A server may refuse an empty list. So a repeat without new types brings those of the upload that was cut off.
  const std::string body = MakeBody(*Root::Instance()->UserData, types.empty() ? line.openTypes : types);
  const double end = Now() + (outages > 0 ? HopelessSeconds : BlockingSeconds);
  std::optional<int> result = 0;
  const auto send = [&] {
    result = BadStatus;
    for (int send = 1; send <= repeatCount && result == BadStatus && Now() < end; ++send) {
      result = SendDataSync(body, std::string(PathOf(Type())), line.open, end - Now());
      if (result == ServerErrorCode::TOKEN_EXPIRED && RefreshTokenSync(end - Now())) result = BadStatus;
    }
    if (result == 0) line.open.clear();
  };
  // As in UploadAll, an upload that was cut off is repeated first.
  if (!line.open.empty()) send();
  // Without types there is nothing that the server lacks.
  if (result == 0 && !types.empty()) {
    line.open = MakeRequestId();
    line.openTypes = types;
    send();
  }
  constexpr bool isState = std::is_same_v<Type, DataType>;
  if (result == 0) {
    if (isState) OpenSave::Forget(*Root::Instance()->UserData);
    for (const auto& waiting : std::exchange(line.callbacks, {})) Answer(waiting);
    return;
  }
  const bool isRefused =
      result && result != BadStatus && result != ServerErrorCode::TOKEN_EXPIRED && !IsTokenBeingRenewed();
  // After the assets the state follows, unless the play ends here.
  if (isState || isRefused) KeepUnsaved();
  if (isRefused) {
    Dialogs->StopPlay();
    Forget();
    Dialogs->ShowMessage(
        GetErrorMsg(*result, fmt::format("Server Error :: CODE {}", *result)), [this] { Dialogs->Quit(); }, false);
  }
}

void HttpRequest::KeepUnsaved() {
  const Root& root = *Root::Instance();
  if (IsPlaying() && root.SaveManger && !root.SaveManger->ChangedDataTypes.IsEmpty()) Keep(*root.UserData, true);
}

std::optional<int> HttpRequest::SendDataSync(const std::string& jsonData, const std::string& api,
                                             const std::string& requestId, double timeLimit) {
  HttpCall message = MakeHttpCall({.path = api, .body = jsonData, .compress = true}, "gzip, compress, br");
  message.headers.push_back({"Idempotency-Key", requestId});
  // A time limit of 0 would mean that there is none.
  message.timeLimit = std::max(timeLimit, 0.01);
  // The device may have changed its network, and the connection died with it.
  message.repeatAfter = message.timeLimit / 2;
  const HttpReply reply = Transport->SendAndWait(std::move(message));
  const auto envelope = Json::Parse(reply.body);
  std::optional<int> result;
  if (envelope) result = reply.status / 100 == 2 ? (*envelope)["result"].ToNumber<int>() : BadStatus;
  if (result != 0) Log::Warning("{}: {}", api, result ? fmt::format("code {}", *result) : "no answer. " + reply.error);
  return result;
}

bool HttpRequest::RefreshTokenSync(double timeLimit) {
  HttpCall message = MakeHttpCall({.path = "/auth/refresh_token", .contentType = false}, accept_encoding);
  message.timeLimit = std::max(timeLimit, 0.01);
  const Json reply = Json::Parse(Transport->SendAndWait(std::move(message)).body).value_or(Json());
  const bool isRenewed = reply["result"].ToNumber<int>() == 0 && HasToken(reply["data"]);
  if (isRenewed) StoreToken(reply["data"]);
  return isRenewed;
}

}  // namespace kestrune
