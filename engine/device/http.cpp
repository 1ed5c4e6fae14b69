/*
 * Sends HTTP requests without blocking the main thread and delivers their answers there, once per
 * frame. Send decides who answers: a host registered inside the process, a ready-made error, or
 * libcurl on a thread of its own. Each request waits in `waiting` until TakeAnswers finds it over,
 * stores the answer in the shared State and calls the listeners. The two threads share only
 * Transfer objects and the queue in Network: the queue is guarded by a mutex, and a Transfer
 * passes from one side to the other through its atomic flags.
 */
#include "engine/device/http.h"

#include <curl/curl.h>

#include <atomic>
#include <thread>

#include "engine/base/base.h"
#include "engine/device/device.h"
#include "engine/scene/frame.h"
#include "engine/time/post.h"
#include "engine/time/time.h"

// Shared by the copies of a request and its entry in `waiting`, so the answer outlives whichever
// goes first.
struct HttpRequest::State {
  bool running = true;
  HttpAnswer answer;
  std::vector<Action<const HttpAnswer&>> waiting;
};

namespace {

// 64 MiB for one body.
constexpr size_t kMostBytes = 64 << 20;

// ---------------------------------------------------------------- the network's thread

// One request on its way. The main thread reads the answer once `done` is set.
struct Transfer {
  HttpMessage message;
  double timeOut = 0;
  HttpAnswer answer;
  // The main thread sets `released` to have the transfer stopped, and the network's thread sets
  // `done` as its last touch of `answer`.
  std::atomic<bool> released = false, done = false;
  curl_slist* headers = nullptr;

  // libcurl doesn't copy the header list, so it must live until the easy handle is cleaned up.
  // `current` sees to that by holding the Transfer until then.
  ~Transfer() { curl_slist_free_all(headers); }
};

size_t TakeBody(char* bytes, size_t size, size_t count, void* to) {
  auto& body = static_cast<Transfer*>(to)->answer.body;
  // Returning a count other than the one received makes libcurl end the transfer with an error.
  if (body.size() + size * count > kMostBytes) return 0;
  body.append(bytes, size * count);
  return size * count;
}

size_t TakeHeader(char* bytes, size_t size, size_t count, void* to) {
  const std::string_view line(bytes, size * count);
  HttpHeaders& headers = static_cast<Transfer*>(to)->answer.headers;
  if (line.starts_with("HTTP/")) headers.clear();   // the first line of another answer, after a redirection
  // The blank line that ends the headers has no colon and is passed over. Trim also takes the line
  // break off the value.
  if (const size_t colon = line.find(':'); colon != line.npos && !line.starts_with("HTTP/"))
    headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
  return size * count;
}

// Anything but 0 makes libcurl abort the transfer.
int AskWhetherReleased(void* transfer, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return static_cast<Transfer*>(transfer)->released; }

// The thread alone drives the multi handle. Other threads just queue a transfer and call
// curl_multi_wakeup, which libcurl allows from any thread.
class Network {
 public:
  Network() : multi(curl_multi_init()), thread([this] { Run(); }) {}
  ~Network() {
    // The flag must be set before the wake-up, or the loop could go back to sleep without seeing
    // it. The handle is cleaned up after the join, when nobody uses it.
    stopping = true;
    curl_multi_wakeup(multi);
    thread.join();
    curl_multi_cleanup(multi);
  }

  void Send(std::shared_ptr<Transfer> transfer) {
    {
      const std::lock_guard lock(mutex);
      added.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi);
  }

 private:
  void Run() {
    while (!stopping) {
      for (auto& transfer : TakeAdded()) Begin(std::move(transfer));
      int running = 0;
      curl_multi_perform(multi, &running);
      int left = 0;
      while (const CURLMsg* message = curl_multi_info_read(multi, &left))
        if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
      // With nothing under way it sleeps up to an hour, until Send or the destructor wakes it.
      // Otherwise it wakes at least once a second, so that AskWhetherReleased gets its turn on a
      // silent connection too.
      curl_multi_poll(multi, nullptr, 0, current.empty() ? 3'600'000 : 1000, nullptr);
    }
    for (const auto& [easy, transfer] : current) {
      curl_multi_remove_handle(multi, easy);
      curl_easy_cleanup(easy);
    }
  }

  std::vector<std::shared_ptr<Transfer>> TakeAdded() {
    const std::lock_guard lock(mutex);
    // The list is taken whole, so the transfers are begun without the lock and Send doesn't wait
    // for that.
    return std::exchange(added, {});
  }

  void Begin(std::shared_ptr<Transfer> transfer) {
    const HttpMessage& message = transfer->message;
    CURL* easy = curl_easy_init();
    for (const auto& [name, value] : message.headers)
      transfer->headers = curl_slist_append(transfer->headers, (name + (value.empty() ? ";" : ": " + value)).c_str());
    curl_easy_setopt(easy, CURLOPT_URL, message.address.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "https,http");
    // The first address may be http, but a redirection is followed to https alone.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);   // nobody waits for a slow look-up of a name that isn't wanted any more
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer->headers);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(transfer->timeOut * 1000));
    if (message.method == "POST") {
      // The size is given because the body may contain zero bytes. libcurl doesn't copy it; it
      // stays in the Transfer.
      curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(message.body.size()));
      curl_easy_setopt(easy, CURLOPT_POSTFIELDS, message.body.c_str());
    }
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, transfer.get());
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, AskWhetherReleased);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, transfer.get());
    curl_multi_add_handle(multi, easy);
    // Keeps the Transfer alive while libcurl holds plain pointers to it, even if the main thread
    // has let go.
    current[easy] = std::move(transfer);
  }

  void End(CURL* easy, CURLcode result) {
    Transfer& transfer = *current.at(easy);
    // An answer such as 404 counts as OK here and is told by its status. On a failure the whole
    // answer is replaced, so half a body or some headers don't remain beside the error.
    if (result == CURLE_OK) {
      long status = 0;
      curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
      transfer.answer.status = static_cast<int>(status);
    } else {
      transfer.answer = {.error = curl_easy_strerror(result)};
    }
    // Must follow the last change to `answer`, since the main thread may move it away from here
    // on.
    transfer.done = true;
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    current.erase(easy);
  }

  CURLM* multi;
  std::atomic<bool> stopping = false;
  std::mutex mutex;
  std::vector<std::shared_ptr<Transfer>> added;
  std::map<CURL*, std::shared_ptr<Transfer>> current;
  // Declared last so that the other members exist before Run starts to use them.
  std::thread thread;
};

Network& TheNetwork() {
  static Network network;   // its thread begins with the first request
  return network;
}

// ---------------------------------------------------------------- hosts inside the process

struct Host {
  int id;
  std::string name;
  HttpHost::Handler handler;
  double delay;
};

std::vector<Host>& Hosts() {
  static std::vector<Host> hosts;
  return hosts;
}

std::string HostOf(std::string_view address) {
  const size_t scheme = address.find("://");
  if (scheme == address.npos) return "";
  address.remove_prefix(scheme + 3);
  // Cuts off the path and the port and lowers the case, so that the name compares equal to the
  // ones HttpHost stores.
  return ToLower(address.substr(0, address.find_first_of("/?#:")));
}

// The leading point keeps a name that merely ends in the same letters from matching.
bool IsMadeUp(std::string_view host) { return host == "quinberry.local" || host.ends_with(".quinberry.local"); }

// ---------------------------------------------------------------- the main thread's side

struct Waiting {
  std::shared_ptr<HttpRequest::State> state;
  std::shared_ptr<Transfer> transfer;   // of a request that left the process,
  std::function<HttpAnswer()> answer;   // or what answers the others
  double due = 0;
  int64_t frame = 0;

  // An answer from inside the process comes in a later frame than its request, even without a
  // delay. The small margin keeps rounding in the clock from costing another frame.
  bool IsOver() const { return transfer ? transfer->done.load() : frame < Time::Frame() && due <= Time::Real() + 1e-6; }
};

std::vector<Waiting> waiting;
Static<bool> networkAllowed{false};

void TakeAnswers() {
  // Finished requests are moved out first, because hosts and listeners may call Send or Release,
  // which change `waiting`.
  std::vector<Waiting> over;
  for (size_t i = 0; i < waiting.size();) {
    if (!waiting[i].IsOver()) {
      i++;
      continue;
    }
    over.push_back(std::move(waiting[i]));
    waiting.erase(waiting.begin() + static_cast<std::ptrdiff_t>(i));
  }
  for (Waiting& one : over) {
    HttpRequest::State& state = *one.state;
    if (!state.running) continue;   // released by a listener of the one before
    if (one.transfer)
      state.answer = std::move(one.transfer->answer);
    else
      Guard(nullptr, "a host inside the process", [&] { state.answer = one.answer(); });
    // Set before the listeners run, so that a Then called by one of them posts its call instead of
    // adding to a list that is no longer read.
    state.running = false;
    for (const auto& call : std::exchange(state.waiting, {})) Guard(call.Owner(), "a listener to an answer", [&] { call(state.answer); });
  }
}

void ForgetRequests() {
  for (const Waiting& one : waiting)
    if (one.transfer) one.transfer->released = true;
  waiting.clear();
}

// Sets up both hooks while the program's globals are initialised; the value itself has no meaning.
const bool steps = (Frame::Add(Frame::Stage::Answers, &TakeAnswers), Frame::OnRestart(&ForgetRequests), true);

}   // namespace

HttpHost::HttpHost(std::string name, Handler handler, double delay) {
  static int last = 0;
  id = ++last;
  Hosts().push_back({id, ToLower(name), std::move(handler), delay});
}

HttpHost::~HttpHost() {
  // Goes by id, as several hosts may share a name and the others must stay.
  std::erase_if(Hosts(), [this](const Host& host) { return host.id == id; });
}

std::string HttpAnswer::Header(std::string_view name) const {
  // Names match in any letter case, and the first of several equal ones wins.
  for (const auto& [known, value] : headers)
    if (EqualsIgnoringCase(known, name)) return value;
  return "";
}

HttpRequest HttpRequest::Get(const std::string& address, HttpHeaders headers, double timeOut) {
  return Send({"GET", address, "", std::move(headers)}, timeOut);
}

HttpRequest HttpRequest::Post(const std::string& address, std::string json, HttpHeaders headers, double timeOut) {
  headers.emplace(headers.begin(), "Content-Type", "application/json");
  return Send({"POST", address, std::move(json), std::move(headers)}, timeOut);
}

HttpRequest HttpRequest::Send(HttpMessage message, double timeOut) {
  for (auto& [name, value] : message.headers)   // a line break would begin a header of its own
    std::erase_if(value, [](char c) { return c == '\r' || c == '\n'; });

  HttpRequest request;
  request.state = std::make_shared<State>();
  Waiting one{.state = request.state, .due = Time::Real(), .frame = Time::Frame()};
  // `why` is kept as a plain pointer, so it must be a literal or something else that lasts until
  // the answer is taken.
  const auto nobody = [&](double after, const char* why) {
    one.due += after;
    one.answer = [=] { return HttpAnswer{.error = why}; };
  };

  const std::string name = HostOf(message.address);
  // Searches from the back, so the latest host of a name answers and the earlier one takes over
  // again when it goes.
  const auto host = std::find_if(Hosts().rbegin(), Hosts().rend(), [&](const Host& h) { return h.name == name; });
  // Comes first, so that without a network the hosts inside the process don't answer either.
  if (!Device::IsConnected()) {
    nobody(0, "The device has no network");
  } else if (host != Hosts().rend() && host->delay > timeOut) {
    // With a delay of 5 and a time-out of 3 the error arrives after 3 seconds, and the handler
    // isn't called.
    nobody(timeOut, "Timeout was reached");
  } else if (host != Hosts().rend()) {
    one.due += host->delay;
    // The handler is copied, so the request is still answered if its HttpHost goes first. It runs
    // in TakeAnswers, not here.
    one.answer = [handler = host->handler, message = std::move(message)] { return handler(message); };
  } else if (IsMadeUp(name) || (Time::IsSimulated() && !networkAllowed)) {
    // Made-up names don't leave the process, and under simulated time no request does unless
    // AllowNetwork(true) was called.
    nobody(0, "Nobody answers for this host");
  } else {
    one.transfer = std::make_shared<Transfer>();
    one.transfer->message = std::move(message);
    one.transfer->timeOut = timeOut;
    TheNetwork().Send(one.transfer);
  }
  waiting.push_back(std::move(one));
  return request;
}

bool HttpRequest::Running() const { return state->running; }
const HttpAnswer& HttpRequest::Answer() const { return state->answer; }

void HttpRequest::Then(Action<const HttpAnswer&> call) const {
  if (state->running)
    state->waiting.push_back(std::move(call));
  else
    ::Post([state = state, call = std::move(call)] { call(state->answer); });
}

void HttpRequest::Release() const {
  // Also stops a request that TakeAnswers has already moved out of `waiting`, since it checks
  // `running` before each one.
  state->running = false;
  state->waiting.clear();
  std::erase_if(waiting, [this](const Waiting& one) {
    if (one.state == state && one.transfer) one.transfer->released = true;
    return one.state == state;
  });
}

void HttpRequest::AllowNetwork(bool allow) { networkAllowed = allow; }
