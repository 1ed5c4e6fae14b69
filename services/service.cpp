/*
 * Finds and makes the services, and keeps what they share: test scripts, recorded calls, postponed
 * work and the log. Makers are registered by service and answerer, and Find makes a service at its
 * first use and keeps it. Later queues work that RunWork does in a following frame. Record gathers
 * calls in memory for tests and as text, which WriteLog appends to the file once a frame.
 */
#include "services/service.h"

#include <thread>

#include "engine/base/data/value_copy.h"
#include "engine/device/files.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"

// assets/settings/services.xml: <ServiceChoice><answerers service="RemoteConfig" answerer="local"/></ServiceChoice>
struct ServiceChoice {
  struct Entry {
    std::string service, answerer;
    RECORD(Entry)
  };
  List<Entry> answerers;
  RECORD(ServiceChoice)
};
DESCRIBE(ServiceChoice::Entry, FIELDS(service, answerer))
DESCRIBE(ServiceChoice, FIELDS(answerers))
DESCRIBE(Services::Script, FIELDS(delay, failure, code, cancelled, silent, done, calls, values))

namespace {

constexpr const char *kLog = "calls.log", *kOlderLog = "calls-older.log";
constexpr size_t kHalfOfLog = 5 << 20;   // two files, so that at most the last 10 MB are there

// A static inside the function exists from its first use on, so makers can be registered while the
// statics of other files are still being set up, in whatever order.
std::map<std::pair<std::string, std::string>, Services::Maker>& Makers() {
  static std::map<std::pair<std::string, std::string>, Services::Maker> makers;
  return makers;
}

struct Work {
  double due;
  int64_t frame;
  std::function<void()> work;
};

// Scripts and calls outlive a restart of the app. Services are made anew from what they stored, so that nobody of old hears them.
std::map<std::string, std::shared_ptr<void>> answering;
std::map<std::string, Services::Script> scripts;
std::vector<Services::Call> calls;
// Names of scripts that were set but not taken yet. They stay here until TakeScript asks for them.
std::set<std::string> unasked;
std::vector<Work> later;
TimeSpan ahead;
bool isAttended = true;
size_t logSize = 0;
std::string unwritten;

void RunWork() {
  for (size_t i = 0; i < later.size();) {
    // Work queued in this frame waits for the next one at least. Work that queues itself again
    // with no delay therefore can't keep this loop going forever. The small margin absorbs
    // rounding in the sum of the times.
    if (later[i].frame >= Time::Frame() || later[i].due > Time::Real() + 1e-6) {
      i++;
      continue;
    }
    const auto work = std::move(later[i].work);
    // Taken out before it runs, because the work may itself call Later or Forget and change the
    // list. The index stays, as the next entry has moved into its place.
    later.erase(later.begin() + static_cast<std::ptrdiff_t>(i));
    Guard(nullptr, "a service", work);
  }
}

void WriteLog() {
  if (unwritten.empty()) return;
  // Zero means that the size isn't known yet. After a rename it is zero again, and the file that
  // is gone then counts as empty.
  if (logSize == 0) logSize = Files::Read(kLog).value_or("").size();   // what earlier runs left
  Files::Append(kLog, unwritten);
  logSize += std::exchange(unwritten, "").size();
  if (logSize < kHalfOfLog) return;
  // The full log takes the place of the older one, and the next write begins a new file.
  Files::Rename(kLog, kOlderLog);
  logSize = 0;
}

// The constant exists only for its initializer, which hooks the steps into the frame. A restart
// drops the services and the waiting work, since that work may belong to a service of before.
const bool steps = (Frame::Add(Frame::Stage::Answers, &RunWork), Frame::Add(Frame::Stage::Commit, &WriteLog),
                    Frame::OnRestart([] { later.clear(), answering.clear(); }), true);

}   // namespace

void Services::Record(const std::string& name, const ValueMap& arguments) {
  calls.push_back({name, DeepCopy(arguments)});                                  // the asker may go on changing his
  if (calls.size() > 4'000) calls.erase(calls.begin(), calls.begin() + 2'000);   // reports of a long session would fill the memory
  unwritten += ToText(calls.back()) + "\n";
}

std::vector<Services::Call> Services::TakeCalls() { return std::exchange(calls, {}); }

// Texts are quoted and 64-bit numbers get an L, so that kinds stay apart: `id="3"`, `id=3` and
// `id=3L` are three different arguments.
std::string Services::ToText(const Call& call) {
  std::string line = call.name;
  for (const auto& [name, value] : call.arguments) {
    line += " " + name + "=" + (value.Is<std::string>() ? Json::Quoted(value.Text()) : value.Text());
    if (value.Is<int64_t>()) line += "L";
  }
  return line;
}

void Services::SetScript(const std::string& name, Script script) {
  unasked.insert(name);
  scripts[name] = std::move(script);
}
bool Services::IsScripted(const std::string& name) { return scripts.contains(name); }
std::vector<std::string> Services::UnusedScripts() { return {unasked.begin(), unasked.end()}; }

std::optional<Services::Script> Services::TakeScript(const std::string& name) {
  const auto found = scripts.find(name);
  if (found == scripts.end()) return {};
  // Copied before the count goes down, as the erase below would destroy it.
  const Script script = found->second;
  unasked.erase(name);
  // With `calls` at 2 the first taking leaves 1 and the second removes the script. A count of 0 is
  // never lowered, so such a script answers until it is replaced or forgotten.
  if (found->second.calls > 0 && --found->second.calls == 0) scripts.erase(found);
  return script;
}

DateTime Services::Now() { return Time::UtcNow() + ahead; }
bool Services::IsAttended() { return isAttended; }
void Services::SetAttended(bool attended) { isAttended = attended; }
void Services::SetAhead(TimeSpan span) { ahead = span; }
void Services::Later(double seconds, std::function<void()> work) { later.push_back({Time::Real() + seconds, Time::Frame(), std::move(work)}); }
// The caller waits until the thread is done, so `work` may use the caller's locals. An exception
// must not leave it, as that would end the whole program.
void Services::OnOwnThread(const std::function<void()>& work) { std::thread(work).join(); }
void Services::Register(const std::string& service, const std::string& answerer, Maker maker) { Makers()[{service, answerer}] = maker; }

void* Services::Find(const std::string& service) {
  // A reference into a std::map stays valid when entries are added, so the maker below may itself
  // look up other services.
  std::shared_ptr<void>& slot = answering[service];
  if (slot) return slot.get();
  std::string answerer = "local";
  if (const auto choice = Assets::Load<ServiceChoice>("settings/services"))
    for (const ServiceChoice::Entry& entry : choice->answerers)
      if (entry.service == service) answerer = entry.answerer;
  const auto maker = Makers().find({service, answerer});
  // The slot stays empty after this throw, so the next call looks for a maker again.
  if (maker == Makers().end()) throw MissingObject("no '" + answerer + "' answers for " + service + ": see assets/settings/services.xml");
  return (slot = maker->second()).get();
}

// Starts afresh between tests. Registered makers, the attended flag and log text not yet written
// are kept. The services go too, so a pointer from Find must not be used beyond this.
void Services::Forget() {
  answering.clear();
  scripts.clear();
  unasked.clear();
  calls.clear();
  later.clear();
  ahead = {};
}
