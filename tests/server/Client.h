#pragma once

#include <gtest/gtest.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <optional>
#include <string>

#include "engine/base/Json.h"
#include "server/GameServer.h"

namespace kestrune {

// A player's device as the server sees it: plain HTTP on a connection of its own for each request.
class Client {
 public:
  explicit Client(const GameServer& server) : Client(server.Address()) {}
  explicit Client(const std::string& address) {
    const auto port = address.find(':', 7) + 1;
    endpoint = {boost::asio::ip::address_v4::loopback(), static_cast<unsigned short>(std::stoi(address.substr(port)))};
  }

  struct Reply {
    int status = 0;  // 0 when the connection was cut
    std::string body;
  };
  Reply Send(const std::string& method, const std::string& path, const std::string& body = {}) {
    namespace http = boost::beast::http;
    boost::asio::io_context context;
    boost::beast::tcp_stream stream(context);
    stream.connect(endpoint);
    http::request<http::string_body> request(http::string_to_verb(method), path, 11, body);
    request.set("X-API-KEY", "any");
    if (!token.empty()) request.set("Authorization", "Bearer " + token);
    if (!requestId.empty()) request.set("Idempotency-Key", requestId);
    if (!encoding.empty()) request.set("Content-Encoding", encoding);
    for (const auto& [name, value] : headers) request.set(name, value);
    request.prepare_payload();
    http::write(stream, request);
    boost::beast::flat_buffer buffer;
    http::response_parser<http::string_body> response;
    response.skip(method == "HEAD");
    boost::system::error_code cut;
    http::read(stream, buffer, response, cut);
    if (cut) return {};
    length = std::string(response.get()[http::field::content_length]);
    return {static_cast<int>(response.get().result_int()), response.get().body()};
  }

  // The envelope of a reply; null when there was none to read.
  Json Post(const std::string& path, const std::string& body = {}) {
    return Json::Parse(Send("POST", "/api/v1" + path, body).body).value_or(Json());
  }
  // The data of a request that must be accepted.
  Json Ask(const std::string& path, const std::string& body = {}) {
    const Json reply = Post(path, body);
    EXPECT_EQ(reply["result"].NumberText(), "0") << path << ": " << reply.Write();
    return reply["data"];
  }
  int Result(const std::string& path, const std::string& body = {}) { return Post(path, body)["result"].AsNumber(1); }

  // The login's data; its token is used from then on.
  Json Login(const std::string& player, int channel = 1) {
    const Json data = Ask("/auth/login", R"({"app_id":"a","login_token":"t","did":"1","player_id":")" + player +
                                             R"(","login_type":"guest","nickname":"","platform":"Pellum","channel":)" +
                                             std::to_string(channel) + "}");
    token = data["accessToken"]["accessToken"].AsText();
    account = data["user"]["account_id"].AsNumber<int>();
    return data;
  }

  std::string token, requestId, encoding, length;
  std::map<std::string, std::string> headers;
  int account = 0;
  boost::asio::ip::tcp::endpoint endpoint;
};

}  // namespace kestrune
