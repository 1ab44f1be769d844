#include "engine/net/CurlTransport.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <mutex>
#include <utility>

#include "engine/net/ThisMachine.h"

namespace kestrune {

namespace {

constexpr long ConnectSeconds = 15;
// An exchange without a single byte for this long stands still.
constexpr long IdleSeconds = 20;
constexpr long MaxRedirects = 5;

// Headers that the library would add by itself.
constexpr const char* UnaskedHeaders[] = {"Accept", "Accept-Encoding", "Content-Type", "Expect"};

}  // namespace

class CurlTransport::Exchange {
 public:
  Exchange(std::shared_ptr<CURLM> used, HttpCall sent) : multi(std::move(used)), call(std::move(sent)) {
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_URL, call.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    // Every server speaks this version, so the game behaves with all of them as with the local one.
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    // A proxy that the environment names would look for the server on its own machine.
    if (IsThisMachine(call.address)) set(CURLOPT_PROXY, "");
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_NOSIGNAL, 1L);
    // Or a cancelled exchange would hold the frame until its host name is looked up.
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_CONNECTTIMEOUT, ConnectSeconds);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, IdleSeconds);
    set(CURLOPT_TIMEOUT_MS, long(call.timeLimit * 1000));
    set(CURLOPT_ERRORBUFFER, error);
    set(CURLOPT_WRITEFUNCTION, &Exchange::TakeBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &Exchange::TakeHeader);
    set(CURLOPT_HEADERDATA, reply.get());
    // Unpacks every format that the library knows; what is announced is up to the caller's headers.
    set(CURLOPT_ACCEPT_ENCODING, "");

    if (call.method == "HEAD") {
      set(CURLOPT_NOBODY, 1L);
    } else if (call.method != "GET" || call.body) {
      set(CURLOPT_POST, 1L);
      set(CURLOPT_CUSTOMREQUEST, call.method.c_str());
      set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(call.body ? call.body->size() : 0));
      set(CURLOPT_POSTFIELDS, call.body ? call.body->data() : "");
    }
    if (!call.body && (call.method == "GET" || call.method == "HEAD")) {
      set(CURLOPT_FOLLOWLOCATION, 1L);
      set(CURLOPT_MAXREDIRS, MaxRedirects);
    }

    for (const HttpHeader& header : call.headers) {
      // An empty value needs a semicolon, and a line break would start another header.
      std::string line = header.name + (header.value.empty() ? ";" : ": " + header.value);
      std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });
      headers = curl_slist_append(headers, line.c_str());
    }
    for (const char* name : UnaskedHeaders)
      if (std::none_of(call.headers.begin(), call.headers.end(),
                       [&](const HttpHeader& header) { return curl_strequal(header.name.c_str(), name); }))
        headers = curl_slist_append(headers, (std::string(name) + ":").c_str());
    set(CURLOPT_HTTPHEADER, headers);
    curl_multi_add_handle(multi.get(), easy);
  }
  Exchange(const Exchange&) = delete;
  Exchange& operator=(const Exchange&) = delete;
  ~Exchange() {
    curl_multi_remove_handle(multi.get(), easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  void LiftLimits() {
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, 0L);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, 0L);
  }

  bool IsOver() const { return reply->IsDone() || reply.use_count() == 1; }

  void End(CURLcode code) {
    if (code == CURLE_OK) {
      long status = 0;
      curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
      *reply = HttpReply::Make(int(status), std::move(reply->body), std::move(reply->headers));
    } else {
      reply->state = HttpReply::State::Failed;
      reply->error = *error ? error : curl_easy_strerror(code);
    }
  }

  const std::shared_ptr<HttpReply> reply = std::make_shared<HttpReply>();
  const std::shared_ptr<CURLM> multi;

 private:
  static std::size_t TakeBody(const char* data, std::size_t, std::size_t count, Exchange* exchange) {
    std::string& body = exchange->reply->body;
    if (count > exchange->call.longestReply - body.size()) return CURL_WRITEFUNC_ERROR;
    body.append(data, count);
    return count;
  }

  static std::size_t TakeHeader(const char* data, std::size_t, std::size_t count, HttpReply* reply) {
    std::string_view line(data, count);
    while (!line.empty() && (line.back() == '\r' || line.back() == '\n' || line.back() == ' ')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) {
      // Each redirect brings its own headers; only the last ones count.
      reply->headers.clear();
    } else if (const auto colon = line.find(':'); colon != line.npos) {
      const auto value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
      reply->headers.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
    }
    return count;
  }

  const HttpCall call;
  CURL* const easy = curl_easy_init();
  curl_slist* headers = nullptr;
  char error[CURL_ERROR_SIZE] = "";
};

CurlTransport::CurlTransport() {
  static std::once_flag started;
  std::call_once(started, [] { curl_global_init(CURL_GLOBAL_ALL); });
  ForgetConnections();
}

CurlTransport::~CurlTransport() = default;

void CurlTransport::ForgetConnections() {
  multi.reset(curl_multi_init(), &curl_multi_cleanup);
}

std::shared_ptr<const HttpReply> CurlTransport::Send(HttpCall call) {
  exchanges.push_back(std::make_unique<Exchange>(multi, std::move(call)));
  const auto reply = exchanges.back()->reply;
  // The request leaves now, not with the next frame.
  int running = 0;
  curl_multi_perform(multi.get(), &running);
  return reply;
}

HttpReply CurlTransport::SendAndWait(HttpCall call) {
  using Clock = std::chrono::steady_clock;
  const auto start = Clock::now();
  const auto reply = Send(call);
  std::shared_ptr<const HttpReply> second;
  for (;;) {
    Pump();
    if (second && second->IsDone() && second->state != HttpReply::State::Failed) return *second;
    if (reply->IsDone() && (reply->state != HttpReply::State::Failed || !second || second->IsDone())) return *reply;
    if (!second && call.repeatAfter > 0 && Clock::now() - start >= std::chrono::duration<double>(call.repeatAfter)) {
      ForgetConnections();
      call.timeLimit -= call.repeatAfter;
      second = Send(call);
    }
    curl_multi_poll(multi.get(), nullptr, 0, 100, nullptr);
  }
}

void CurlTransport::Reconnect() {
  // What has arrived meanwhile counts, however long ago it was asked for.
  for (const auto& exchange : exchanges) exchange->LiftLimits();
  Pump();
  for (const auto& exchange : exchanges)
    if (!exchange->IsOver()) *exchange->reply = HttpReply::MakeFailed("Its connection is forgotten");
  exchanges.clear();
  ForgetConnections();
}

void CurlTransport::Pump() {
  std::erase_if(exchanges, [](const auto& exchange) { return exchange->IsOver(); });
  const CURLM* pumped = nullptr;
  bool hasFailed = false;
  for (const auto& exchange : exchanges) {
    CURLM* const used = exchange->multi.get();
    if (std::exchange(pumped, used) == used) continue;
    int running = 0;
    curl_multi_perform(used, &running);
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(used, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      const CURLcode code = message->data.result;
      Exchange* ended = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &ended);
      ended->End(code);
      hasFailed |= code != CURLE_OK && ended->multi == multi;
    }
  }
  // When one connection has died, as after a change of the network, so have the idle ones, and a call over any of them
  // would wait as long before it fails.
  if (hasFailed) ForgetConnections();
}

}  // namespace kestrune
