#pragma once

#include "engine/base/base.h"
#include "engine/time/routine.h"

// Outside services: each has an abstract class with exactly the calls that the game makes, and a local service behind it.
//
//   class RemoteConfig {                                            services/remote_config/remote_config.h
//    public:
//     virtual ~RemoteConfig() = default;
//     virtual Task<> Fetch() = 0;
//   };
//
//   class LocalRemoteConfig : public RemoteConfig {                 services/remote_config/local_remote_config.cpp
//     Task<> Fetch() override {
//       return Answer<>("RemoteConfig.Fetch", {}, [this] { ...; });
//     }
//   };
//   SERVICE(RemoteConfig, LocalRemoteConfig, "local")
//
// The game asks Service<RemoteConfig>().Fetch(). assets/settings/services.xml may name another answerer than "local".

struct Nothing {};

// The answer to a call: it comes once, in a later frame, on the main thread. Await it, look at it, or give it an action.
template <class T = Nothing>
class Task {
 public:
  bool Running() const { return state->status == Status::Running; }
  bool Succeeded() const { return state->status == Status::Done; }
  bool Failed() const { return state->status == Status::Failed; }
  bool Cancelled() const { return state->status == Status::Cancelled; }
  const T& Result() const {   // throws unless it succeeded
    if (!Succeeded()) throw MissingObject("a service gave no result: " + (Failed() ? state->error : std::string("not yet, or cancelled")));
    return *state->result;
  }
  const std::string& Error() const { return state->error; }
  int Code() const { return state->code; }
  template <class F>
  void Then(const Object* owner, F call) const {   // ends with `owner`
    Then(Action<Task>(std::move(call)).With(owner));
  }
  void Then(Action<Task> call) const {   // when it is over in any way; never inside this call
    if (Running())
      state->waiting.push_back(std::move(call));
    else
      PostCall(std::move(call));
  }

 private:
  template <class U>
  friend class TaskSource;
  enum class Status { Running, Done, Failed, Cancelled };
  struct State {
    Status status = Status::Running;
    std::optional<T> result;
    std::string error;
    int code = 0;
    std::vector<Action<Task>> waiting;
  };
  void PostCall(Action<Task> call) const;
  std::shared_ptr<State> state = std::make_shared<State>();
};

// The service's side of a task. Any thread may answer, and a second answer is ignored.
template <class T = Nothing>
class TaskSource {
 public:
  Task<T> GetTask() const { return task; }
  void Succeed(T result) const {
    Settle([result = std::move(result)](auto& s) { s.status = Status::Done, s.result = result; });
  }
  void Fail(std::string error, int code = 0) const {
    Settle([=](auto& s) { s.status = Status::Failed, s.error = error, s.code = code; });
  }
  void Cancel() const {
    Settle([](auto& s) { s.status = Status::Cancelled; });
  }

 private:
  using Status = typename Task<T>::Status;
  template <class F>
  void Settle(F change) const;
  Task<T> task;
};

namespace Services {

// ---------------------------------------------------------------- the record of calls
struct Call {
  std::string name;     // "RemoteConfig.Fetch"
  ValueMap arguments;   // names and typed values in the order given
};
void Record(const std::string& name, const ValueMap& arguments);   // never give it a token, a receipt or a key
std::vector<Call> TakeCalls();                                     // since the last time
std::string ToText(const Call& call);                              // one line; it also stands in calls.log in the data folder

// ---------------------------------------------------------------- a test's script
struct Script {
  double delay = 0;      // real seconds beyond the next frame
  std::string failure;   // its text; the call fails
  int code = 0;
  bool cancelled = false;
  bool silent = false;   // the answer never comes
  bool done = false;     // the service does its work nonetheless: only the answer is lost
  int calls = -1;        // for how many calls this holds; -1: for all
  ValueMap values;       // what the service itself makes of it: a price, a revenue, when an ad is closed
  RECORD(Script)
};
bool IsScripted(const std::string& name);
std::vector<std::string> UnusedScripts();   // names that nothing asked for
void SetScript(const std::string& name, Script script);

// Whether a player sees and answers the sheets, ads and forms that services bring up. Else they answer at once: by script, or as a
// player would who lets things happen.
bool IsAttended();
void SetAttended(bool attended);

DateTime Now();                 // the services' own clock, universal
void SetAhead(TimeSpan span);   // how far it is ahead of the device's

// ---------------------------------------------------------------- for local services
void Later(double seconds, std::function<void()> work);   // real time, at least until the next frame; forgotten when the app restarts
void OnOwnThread(const std::function<void()>& work);      // as SDKs call back from threads of theirs; the main thread waits
std::optional<Script> TakeScript(const std::string& name);
enum class Needs { Network, Nothing };

using Maker = std::shared_ptr<void> (*)();
void Register(const std::string& service, const std::string& answerer, Maker maker);
void* Find(const std::string& service);   // the one that answers now; made when first asked for
void Forget();                            // the next call makes them anew, from what they stored

}   // namespace Services

template <class T>
T& Service() {
  static const std::string name = TypeName(typeid(T));
  return *static_cast<T*>(Services::Find(name));
}

#define SERVICE(Interface, Class, answerer)                                                                                 \
  [[maybe_unused]] static const bool DESCRIBE_JOIN(service, __COUNTER__) =                                                  \
      (Services::Register(TypeName(typeid(Interface)), answerer,                                                            \
                          []() -> std::shared_ptr<void> { return std::shared_ptr<Interface>(std::make_shared<Class>()); }), \
       true);

// Records the call and answers it in a later frame, as the script says. Without a network it fails with "offline".
template <class T = Nothing, class F>
Task<T> Answer(const std::string& name, const ValueMap& arguments, F produce, Services::Needs needs = Services::Needs::Network);

#include "services/service_templates.h"
