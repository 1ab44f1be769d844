#include "server/GameServer.h"

#include <fmt/format.h>

#include <boost/asio/io_context.hpp>
#include <ctime>
#include <exception>
#include <filesystem>
#include <thread>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "server/Archives.h"
#include "server/Call.h"
#include "server/ChatRoom.h"
#include "server/Database.h"
#include "server/DesignData.h"
#include "server/Listener.h"
#include "server/RemoteConfiguration.h"
#include "server/Router.h"
#include "server/TestControl.h"
#include "server/endpoints/Endpoints.h"
#include "server/endpoints/Shop.h"
#include "server/seed/Seed.h"

namespace kestrune {
namespace {

constexpr std::string_view contentPath = "/content/";

}  // namespace

struct GameServer::Parts {
  explicit Parts(Options given)
      : options(std::move(given)),
        database(options.dataFile),
        router(database),
        listener(context, options.port, [this](const ServerRequest& request) { return Handle(request); }, chat) {
    DesignData();
    AddAccountEndpoints(router);
    AddGuildEndpoints(router);
    AddGuildRaidEndpoints(router);
    AddMailEndpoints(router);
    AddRankingEndpoints(router);
    AddSaveEndpoints(router);
    AddShopEndpoints(router);
    router.Add("/auth/remote_data", [this](Call& call) { WriteRemoteConfiguration(call); }, Router::Token::None);
    SeedDatabase(database, Now());
    // On a nearly full disk, no room is taken in advance.
    constexpr std::uintmax_t NearlyFull = 10'000'000;
    if (std::error_code unknown;
        !options.dataFile.empty() && std::filesystem::space(options.dataFile, unknown).available > NearlyFull)
      database.KeepRoom();
    thread = std::thread([this] { context.run(); });
  }
  ~Parts() {
    context.stop();
    thread.join();
  }

  std::int64_t Now() const { return (options.clock ? options.clock() : std::time(nullptr)) + control.ClockOffset(); }

  std::string Host(std::string_view scheme) const { return fmt::format("{}://127.0.0.1:{}", scheme, listener.Port()); }

  Listener::Answer Handle(const ServerRequest& request) {
    if (request.path.starts_with("/control/") && !options.testControl) return {{404, "No such endpoint"}};
    if (request.path == "/control/notice") return {SendNotice(request.body)};
    if (request.path.starts_with("/control/")) return {control.Handle(request)};
    control.Record(request);
    const Fault fault = control.TakeFault(request.path).value_or(Fault());
    Listener::Answer answer{{}, fault.delayMilliseconds, fault.cut != Fault::Cut::None};
    if (fault.cut == Fault::Cut::Request) return answer;
    if (fault.httpStatus) {
      answer.reply = {fault.httpStatus, "{}"};
    } else if (!fault.data.empty()) {
      answer.reply = {200, MakeEnvelope(0, fault.data)};
    } else if (fault.result) {
      answer.reply = {200, MakeEnvelope(fault.result, "null", "As the test wishes")};
    } else {
      answer.reply = Answer(request);
      if (fault.unreadable) answer.reply.body.resize(answer.reply.body.size() / 2);
    }
    return answer;
  }

  ServerReply Answer(const ServerRequest& request) try {
    if (request.path.starts_with(contentPath))
      return ReadArchive(options.archiveFolder, std::string_view(request.path).substr(contentPath.size()));
    if (request.path == "/store/paid") return TakeStoreNotice(request.body);
    return router.Handle(request, Now());
  } catch (const std::exception& error) {
    Log::Error("{}: {}", request.path, error.what());
    // On a full disk the journal cannot grow. Emptied, it has room when the call is repeated within seconds.
    database.EmptyJournal();
    return {500, error.what()};
  }

  // The store tells the server by itself when a purchase was paid.
  ServerReply TakeStoreNotice(const std::string& body) {
    const auto notice = Json::Parse(body);
    const bool known = notice && DeliverPurchase(database, Now(), (*notice)["purchase_token"].AsText());
    return {known ? 200 : 404, "{}"};
  }

  ServerReply SendNotice(const std::string& texts) {
    chat.SendNotice(texts);
    return {200, "{}"};
  }

  void WriteRemoteConfiguration(Call& call) {
    Json remote = MakeRemoteConfiguration(call.now);
    remote.Set("CDN", ListArchives(options.archiveFolder));
    control.ApplyChanges(remote);
    call.data.BeginObject().Key("remote").Raw(remote.Write()).EndObject();
  }

  const Options options;
  Database database;
  Router router;
  TestControl control;
  // Must outlive the context: the connections that it still holds at the end leave the chat room.
  ChatRoom chat;
  boost::asio::io_context context;
  Listener listener;
  std::thread thread;
};

GameServer::GameServer(Options options) : parts(std::make_unique<Parts>(std::move(options))) {}
GameServer::~GameServer() = default;

std::string GameServer::Address() const {
  return parts->Host("http") + "/api/v1";
}
std::string GameServer::ContentAddress() const {
  return parts->Host("http") + "/content";
}
std::string GameServer::ChatAddress() const {
  return parts->Host("ws") + "/chat";
}
TestControl& GameServer::Control() {
  return parts->control;
}

}  // namespace kestrune
