#include "game/net/HttpRequest.h"

#include <fmt/format.h>

#include "engine/base/Gzip.h"
#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/base/TextFormat.h"
#include "engine/net/CurlTransport.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Time.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/Deployment.h"
#include "game/data/GameData.h"
#include "game/net/RemoteData.h"
#include "game/net/RequestId.h"
#include "game/net/ServerAddress.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenReport.h"
#include "game/rules/TimeManager.h"
#include "game/state/PlayedRoot.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(HttpRequest);

namespace {

constexpr int MaintenanceText = 100163;
constexpr double AttemptSeconds = 20;
// A call that may fail ends after so many sends.
constexpr int MostSends = 5;
// The player hears of a lost connection when a call that he waits for still fails after so many seconds.
constexpr double LongestWait = 8;
// Any other call tells him once the server has answered nothing for so long. Outages in a train's tunnel, in a lift or
// between two networks are shorter.
constexpr double LongestGap = 60;
constexpr std::size_t LongestPlainBody = 5120;
// Longer replies, such as rank lists and their profiles, are parsed in the background.
constexpr std::size_t LongestReplyInFrame = 32 * 1024;

// The seconds before the next send. A phone that has just woken needs some to find its network. A server that is down
// for long is asked less and less often.
double PauseAfter(int sends, double outage) {
  constexpr double first[] = {0.3, 1.2, 3, 5.5};
  return sends <= std::ssize(first) ? first[sends - 1] : std::clamp(outage / 10, first[3], 15.0);
}

bool IsPacked(const ServerCall& call) {
  return call.compress && call.body && call.body->size() > LongestPlainBody;
}

bool IsComplete(const ServerCall& call, const Json& reply) {
  return (!call.OnData || reply.Find("data")) && (!call.IsComplete || call.IsComplete(reply["data"]));
}

// Packs a long body in the background, because writing it has already taken a good part of the frame. What is not ready
// when the next picture has been drawn is packed when it is sent. A short body is not packed, and only waits to keep
// the sending out of the frame that has written the save.
Routine Pack(const ServerCall* call, std::string* packed) {
  if (IsPacked(*call)) {
    const auto packing = Tasks::Run([body = *call->body] { return Gzip::Compress(body); });
    co_await NextFrame{};
    co_await EndOfFrame{};
    if (packing.IsDone()) *packed = std::move(packing.Result());
  } else if (call->compress) {
    co_await NextFrame{};
  }
}

// Leaves the envelope unset when the reply has failed or is no JSON.
Routine Read(std::shared_ptr<const HttpReply> reply, std::optional<Json>* envelope) {
  if (!reply->IsSuccess()) co_return;
  if (reply->body.size() <= LongestReplyInFrame) {
    *envelope = Json::Parse(reply->body);
    co_return;
  }
  const auto parsing = Tasks::Run([reply] { return Json::Parse(reply->body); });
  co_await Until{[parsing] { return parsing.IsDone(); }};
  if (!parsing.HasFailed()) *envelope = std::move(parsing.Result());
}

}  // namespace

HttpRequest::HttpRequest()
    : LIVE_URL(SecureAddress(Deployment::Get("LIVE_URL"))),
      LIVE_X_API_KEY(Deployment::Get("LIVE_X_API_KEY")),
      TEST_URL(SecureAddress(Deployment::Get("TEST_URL"))),
      TEST_X_API_KEY(Deployment::Get("TEST_X_API_KEY")),
      URL(LIVE_URL),
      X_API_KEY(LIVE_X_API_KEY),
      login_token(Deployment::Get("LOGIN_TOKEN")),
      Transport(std::make_unique<CurlTransport>()),
      Dialogs(std::make_unique<ServerDialogs>()) {}

void HttpRequest::SetServerToLive() {
  URL = LIVE_URL;
  X_API_KEY = LIVE_X_API_KEY;
}

void HttpRequest::SetServerToTest() {
  URL = TEST_URL;
  X_API_KEY = TEST_X_API_KEY;
}

bool HttpRequest::IsDefaultChannel() const {
  const std::string channel = Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::Channel);
  return channel.empty() || channel == "-1";
}

void HttpRequest::OnFrame() {
  Transport->Pump();
}

bool HttpRequest::IsPlaying() const {
  const Root& root = *Root::Instance();
  return root.serverData && root.UserData && root.UserData->DataInit;
}

void HttpRequest::Send(ServerCall call) {
  const bool ready = call.atStart ? Root::Instance()->serverData : IsPlaying();
  if (!ready || (call.offDefaultChannel && IsDefaultChannel())) return;
  const bool renewsToken = call.renewsToken;
  const RoutineHandle run = StartRoutine(Run(std::move(call)));
  if (!renewsToken) return;
  renewal = run;
  isRenewalHeldUp = false;
}

HttpCall HttpRequest::MakeHttpCall(const ServerCall& call, std::string_view encodings, std::string packed) const {
  HttpCall message;
  message.method = call.get ? "GET" : "POST";
  message.address = URL + call.path;
  message.body = call.body;
  message.timeLimit = AttemptSeconds;
  message.headers.push_back({"X-API-KEY", X_API_KEY});
  if (call.contentType) message.headers.push_back({"Content-Type", "application/json"});
  message.headers.push_back({"Accept-Encoding", std::string(encodings)});
  if (IsPacked(call)) {
    message.headers.push_back({"Content-Encoding", "gzip"});
    message.body = packed.empty() ? Gzip::Compress(*call.body) : std::move(packed);
  }
  if (call.authorization && !accessToken.empty()) message.headers.push_back({"Authorization", "Bearer " + accessToken});
  return message;
}

void HttpRequest::BeginLoading(bool show) {
  if (loadings++ == 0 && show) Dialogs->ShowLoading(true);
}

// Calls also end with the game, when there is no screen any more.
void HttpRequest::EndLoading() {
  if (--loadings == 0 && PlayedRoot()) Guarded(this, "veil", [this] { Dialogs->ShowLoading(false); });
}

void HttpRequest::BeginOutage() {
  if (outages++ == 0) Dialogs->ShowConnectionLost(true);
}

void HttpRequest::EndOutage() {
  if (--outages == 0 && PlayedRoot()) Guarded(this, "message", [this] { Dialogs->ShowConnectionLost(false); });
}

// What the player sees of a call that is under way.
struct HttpRequest::UnderWay {
  HttpRequest& owner;
  const bool veiled;
  bool isToldOf = false;

  void Tell(bool isLost) {
    if (std::exchange(isToldOf, isLost) != isLost) isLost ? owner.BeginOutage() : owner.EndOutage();
  }
  ~UnderWay() {
    --owner.calls;
    Tell(false);
    if (veiled) owner.EndLoading();
  }
};

// All sends of one call carry the same id, except for `asksAnew` calls, which carry none. The server gives a repeat the
// same answer, so a lost reply costs the player nothing. The id travels as "Idempotency-Key", because many proxies put
// a new X-Request-Id on every send.
Routine HttpRequest::Run(ServerCall call) {
  ++calls;
  UnderWay underWay{*this, call.showLoading || call.endsLoading};
  if (underWay.veiled) BeginLoading(call.showLoading);

  std::string packed;
  co_await Pack(&call, &packed);
  const std::string id = call.requestId.empty() ? MakeRequestId() : call.requestId;
  const bool canFail = call.dispensable || call.OnUnreachable;
  const double start = Time::RealNow();
  for (int send = 1, renewals = 0;; ++send) {
    if (send > 1) {
      const double failed = Time::RealNow(), next = failed + PauseAfter(send - 1, failed - start);
      // Once any call has been answered, the outage is over for all.
      co_await Until{[&] { return Time::RealNow() >= next || (underWay.isToldOf && lastAnswer > failed); }};
    }
    while (!call.renewsToken && !renewal.IsDone() && (renewals > 0 || !isRenewalHeldUp)) co_await NextFrame{};
    if (call.IsInTime) {
      // While the clock is being checked, it may stand just before the season's end.
      while (Root::Instance()->TimeManager->checkingServerTime) {
        underWay.Tell(false);
        co_await NextFrame{};
      }
      if (!call.IsInTime()) break;
    }

    if (send > 1 && call.RemakeBody) call.body = call.RemakeBody();
    const std::string token = accessToken;
    HttpCall message = MakeHttpCall(call, accept_encoding, std::exchange(packed, {}));
    if (!call.asksAnew) message.headers.push_back({"Idempotency-Key", id});
    const std::shared_ptr<const HttpReply> reply = Transport->Send(std::move(message));
    co_await Until{[reply] { return reply->IsDone(); }};
    std::optional<Json> envelope;
    co_await Read(reply, &envelope);

    const auto result = envelope ? (*envelope)["result"].ToNumber<int>() : std::nullopt;
    // Tokens are renewed ahead of time, but after a pause a call may still leave with an old one.
    if (result == ServerErrorCode::TOKEN_EXPIRED && !call.renewsToken && renewals++ < MostSends) {
      if (token == accessToken && renewal.IsDone()) RefreshToken({});
      continue;
    }
    // The refusal of an old token does not count: until there is a new one, the game does not get on.
    if (result) lastAnswer = Time::RealNow();
    if (result && (*result != 0 || IsComplete(call, *envelope))) {
      Finish(call, *result, *envelope);
      co_return;
    }
    Log::Warning("{}: {}", call.path, reply->IsSuccess() ? "unreadable reply" : reply->error);
    // A call with result 0 is not sent again: the server has carried it out, and only its reply is incomplete.
    if (result == 0 || (canFail && send >= MostSends)) break;
    if (call.renewsToken) isRenewalHeldUp = true;
    const double wait = Time::RealNow() - (call.unasked ? std::max(start, lastAnswer) : start);
    // The first send may only have met a connection that had died unnoticed.
    underWay.Tell(!canFail && send > 1 && wait >= (call.unasked ? LongestGap : LongestWait));
  }
  GiveUp(call);
}

void HttpRequest::GiveUp(const ServerCall& call) {
  if (call.OnUnreachable) return call.OnUnreachable();
  // A report that has become too late is dropped without a word, as it would be at the next start.
  if (call.dispensable || call.IsInTime) return;
  // The loading veil may still be up for the reply, and would keep the back key from closing the message.
  Dialogs->ShowLoading(false);
  const Action quit = [this] { Dialogs->Quit(); };
  // The server's first answer comes before the texts.
  if (!Root::Instance()->GameData) return Dialogs->ShowMessage("Something went wrong.", quit);
  Dialogs->ShowMessage(Texts::SomethingWentWrong, quit);
}

void HttpRequest::Finish(const ServerCall& call, int result, const Json& reply) {
  if (!call.requestId.empty() && !ServerErrorCode::ConcernsSession(result)) OpenReport::Forget(call.requestId);
  if (result == 0) {
    if (call.OnData) call.OnData(reply["data"]);
    if (call.OnDone) call.OnDone();
    return;
  }
  Log::Warning("{}: refused with {}: {}", call.path, result, ServerText(reply["message"]));
  // A refusal that concerns the session is no answer to the caller: an earlier send, whose reply was lost, may have
  // been carried out. The next start finds out. Only calls at the start, such as the login, have a use for such a
  // refusal.
  if (call.OnRefusal && (call.atStart || !ServerErrorCode::ConcernsSession(result))) {
    call.OnRefusal(result, reply);
  } else if (!call.dispensable) {
    DoErrorRoutine(result, reply);
  }
}

void HttpRequest::Forget() {
  StopAllRoutines();
  saves = {};
  assets = {};
}

std::string HttpRequest::GetErrorMsg(int errorCode, std::string dataMsg) const {
  const auto& texts = Root::Instance()->GameData;
  if (errorCode != ServerErrorCode::OVERLAPPED_LOGIN || !texts) return dataMsg;
  return std::string(texts->LocalizedText(Texts::OnAnotherDevice));
}

void HttpRequest::DoErrorRoutine(int result, const Json& reply) {
  using namespace ServerErrorCode;
  std::string description = fmt::format("Server Error :: CODE {}", result);
  if (const Json* message = reply.Find("message")) description += " :: " + ServerText(*message);
  Log::Warning("[NET] ERROR {}", description);

  const bool starting = Dialogs->IsStartingUp();
  const RemoteData& remote = *Root::Instance()->RemoteData;
  const bool test = remote.IsTestVersion();
  const Action quit = [this] { Dialogs->Quit(); }, restart = [this] { Dialogs->LoadSplash(); };
  if (!starting || result == OVERLAPPED_LOGIN || test) {
    KeepUnsaved();
    Dialogs->StopPlay();
    Forget();
  }
  // The loading veil may still be up for a reply that will not come.
  Dialogs->ShowLoading(false);

  switch (result) {
    case OVERLAPPED_LOGIN:
      // A new login from here would only throw out the other device in turn.
      OverLappedLogin = true;
      return Dialogs->ShowMessage(GetErrorMsg(result, description), quit);
    case MAINTENANCE:
      if (!starting) return Dialogs->ShowMessage(MaintenanceText, restart, false);
      return Dialogs->ShowMessage(FormatText(remote.GetMaintenaceMessage(), remote.MaintenaceTime), quit);
    case BLOCKED_USER:
      if (!starting) Time::SetScale(0);
      return Dialogs->ShowMessage(Texts::AccountBlocked, starting ? quit : restart);
    case UNKNOWN:
      if (starting) return Dialogs->ShowMessage(Texts::SomethingWentWrong, quit);
      return Dialogs->ShowMessage(Texts::SomethingWentWrong, restart, false);
    default:
      if (test) return Dialogs->ShowMessage(description, restart);
      return Dialogs->ShowMessage(Texts::SomethingWentWrong, starting ? quit : restart, false);
  }
}

}  // namespace kestrune
