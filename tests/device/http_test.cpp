/*
 * Checks requests against two kinds of partner: hosts registered inside the process, which answer
 * after a set delay of game time, and a real socket server on the loopback address. Requests are
 * started, frames are run, and then the answer kept in the request is examined. The real network
 * has to be allowed first, and waiting for it goes by the wall clock instead of by game time.
 */
#include "engine/device/http.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/device/device.h"
#include "tests/rig/rig.h"

namespace {

// A real server on this machine that gives one answer.
class OneAnswer {
 public:
  // Port 0 lets the system pick a free port, which getsockname then reads back for the address.
  // Listening starts before the thread does, so a client that connects early waits in the queue
  // and isn't refused.
  explicit OneAnswer(std::string answer) : listener(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener, 1);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    thread = std::thread([this, answer = std::move(answer)] {
      const int peer = accept(listener, nullptr, nullptr);
      char bytes[4096];
      // Headers and body may arrive in separate pieces. The answer is held back until both the
      // blank line and a closing brace have come, so the request needs a JSON body, or the peer
      // must close.
      while (asked.find("\r\n\r\n") == asked.npos || asked.find('}') == asked.npos) {
        const ssize_t count = read(peer, bytes, sizeof bytes);
        if (count <= 0) break;
        asked.append(bytes, static_cast<size_t>(count));
      }
      if (write(peer, answer.data(), answer.size()) < 0) asked = "broken";
      close(peer);
    });
  }
  ~OneAnswer() { close(listener); }
  std::string Address() const { return "http://127.0.0.1:" + std::to_string(port) + "/a?key=secret"; }
  // Call it once before the server is destroyed: the join makes the text written by the thread
  // visible here, and a std::thread that is still joinable ends the program in its destructor.
  std::string Asked() {
    thread.join();
    return asked;
  }

 private:
  int listener, port = 0;
  std::string asked;
  std::thread thread;
};

class HttpTest : public Rig {
 public:
  // The deadline turns a request that hangs into a failed test after 20 seconds.
  void Await(const HttpRequest& request) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (request.Running() && std::chrono::steady_clock::now() < end) {
      Frames();
      std::this_thread::yield();
    }
    ASSERT_FALSE(request.Running());
  }
};

}   // namespace

TEST_F(HttpTest, AHostInsideTheProcessAnswersInALaterFrame) {
  const HttpHost host(
      "time.quinberry.local",
      [](const HttpMessage& asked) {
        return HttpAnswer{404, {{"Date", "Tue, 20 Oct 2026 10:00:00 GMT"}}, asked.method + asked.address};
      },
      2);
  std::string heard;
  // The capital T shows that hosts are matched without regard to case, while the handler still
  // receives the address as it was written.
  const HttpRequest request = HttpRequest::Get("https://Time.quinberry.local/now");
  request.Then([&](const HttpAnswer& answer) { heard = answer.body; });
  Run(1.9);
  EXPECT_TRUE(request.Running());
  Run(0.2);
  EXPECT_EQ(heard, "GEThttps://Time.quinberry.local/now");
  EXPECT_TRUE(request.Answer().HasCome());
  // A 404 has come but has not succeeded; these are separate questions.
  EXPECT_FALSE(request.Answer().Succeeded());
  EXPECT_EQ(request.Answer().Header("date"), "Tue, 20 Oct 2026 10:00:00 GMT");
}

TEST_F(HttpTest, NoAnswer) {
  const HttpHost slow(
      "slow.quinberry.local", [](const HttpMessage&) { return HttpAnswer{200}; }, 5);
  // Its limit of 3 seconds runs out before the host's delay of 5, so it is still running after 1
  // second and has ended without an answer after 6.
  const HttpRequest late = HttpRequest::Get("https://slow.quinberry.local/", {}, 3);
  const HttpRequest released = HttpRequest::Get("https://slow.quinberry.local/");
  released.Then([](const HttpAnswer&) { FAIL() << "nobody wanted it any more"; });
  const HttpRequest outside = HttpRequest::Get("https://example.com/");
  Device::SetConnected(false);
  const HttpRequest offline = HttpRequest::Get("https://slow.quinberry.local/");
  EXPECT_TRUE(offline.Running()) << "an answer never comes inside the call";
  Run(1);
  released.Release();
  EXPECT_FALSE(offline.Running() || outside.Running());
  EXPECT_TRUE(late.Running());
  Run(5);
  for (const HttpRequest& request : {late, released, outside, offline}) EXPECT_FALSE(request.Running() || request.Answer().HasCome());
}

TEST_F(HttpTest, TalksToARealServer) {
  HttpRequest::AllowNetwork(true);
  OneAnswer server("HTTP/1.1 503 Busy\r\nX-Reason: much to do\r\nContent-Length: 5\r\n\r\nlater");
  // The line break inside the header's value must not start a header of its own in what the server
  // receives.
  const HttpRequest request = HttpRequest::Post(server.Address(), "{\"a\":1}", {{"X-Who", "me\r\nX-Forged: yes"}});
  Await(request);
  EXPECT_EQ(request.Answer().status, 503);
  EXPECT_EQ(request.Answer().Header("x-reason"), "much to do");
  EXPECT_EQ(request.Answer().body, "later");
  const std::string asked = server.Asked();
  EXPECT_TRUE(asked.starts_with("POST /a?key=secret HTTP/1.1\r\n") && asked.ends_with("\r\n\r\n{\"a\":1}")) << asked;
  EXPECT_TRUE(Contains(asked, "Content-Type: application/json\r\n") && !Contains(asked, "\nX-Forged")) << asked;

  // The refused connection must leave an error text, but one without the query of the address.
  const HttpRequest refused = HttpRequest::Get("http://127.0.0.1:1/a?key=secret");
  Await(refused);
  EXPECT_FALSE(refused.Answer().HasCome());
  EXPECT_NE(refused.Answer().error, "");
  EXPECT_FALSE(Contains(refused.Answer().error, "secret"));
}
