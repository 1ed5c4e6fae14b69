#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/signal.h"

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// What came back. A server that refuses has answered too: its headers and body are there.
struct HttpAnswer {
  int status = 0;   // 0: nobody answered
  HttpHeaders headers;
  std::string body;
  std::string error;   // why nobody answered; never holds the address, which may carry a key

  bool HasCome() const { return status != 0; }
  bool Succeeded() const { return status != 0 && status < 400; }
  std::string Header(std::string_view name) const;   // in any letter case; empty when there is none
};

// A request to a web address. The answer comes once, in a later frame, on the main thread:
//
//   const HttpRequest request = HttpRequest::Get("https://...");
//   co_await request;
//   if (request.Answer().Succeeded()) Read(request.Answer().body);
//
// Certificates are checked. While clocks are simulated (tests, tools) nothing leaves the process: only an HttpHost answers.
class HttpRequest {
 public:
  static constexpr double kTimeOut = 60;   // seconds

  static HttpRequest Get(const std::string& address, HttpHeaders headers = {}, double timeOut = kTimeOut);
  static HttpRequest Post(const std::string& address, std::string json, HttpHeaders headers = {}, double timeOut = kTimeOut);

  bool Running() const;
  const HttpAnswer& Answer() const;                  // empty while it runs
  void Then(Action<const HttpAnswer&> call) const;   // never inside this call
  void Release() const;                              // nobody wants the answer any more: it never comes, and the connection ends

  // ---- for tests of the connection itself
  static void AllowNetwork(bool allow);   // also while clocks are simulated, until the app restarts

  struct State;

 private:
  static HttpRequest Send(struct HttpMessage message, double timeOut);
  std::shared_ptr<State> state;
};

struct HttpMessage {
  std::string method, address, body;
  HttpHeaders headers;
};

// Answers a made-up host inside the process for as long as it lives; the newest one of a host counts. Local services keep one
// in a static, tests in a local variable. Hosts below "quinberry.local" are never looked for outside.
//
//   const HttpHost time("time.quinberry.local", [](const HttpMessage&) { return HttpAnswer{200, {{"Date", ...}}}; });
class HttpHost {
 public:
  using Handler = std::function<HttpAnswer(const HttpMessage&)>;
  HttpHost(std::string name, Handler handler, double delay = 0);   // real seconds beyond the next frame
  ~HttpHost();
  HttpHost(const HttpHost&) = delete;
  HttpHost& operator=(const HttpHost&) = delete;

 private:
  int id;
};
