#pragma once

#include "engine/base/registry.h"
#include "services/service.h"

namespace SQLite {
class Database;
}

// What the backend does by itself. It runs in one transaction, and is called again in the next frame while it answers that there is
// more to do: each call should take no more than some milliseconds. What a pause left undone is done afterwards.
//   const Registry<BackendJob>::Entry job("closeSeasons", {TimeSpan::FromMinutes(1), &CloseSeasons});
struct BackendJob {
  TimeSpan every;
  bool (*run)(DateTime since, DateTime now);   // universal; `since` is when it was done last, and at the very first time the same as `now`
};

class Checkpoints;

// What the local services of the backend share: one database and who is signed in on this device. The database is backend.db in the
// data folder, or the file that QUINBERRY_BACKEND names: then several running games meet in it.
class Backend {
 public:
  Backend();
  ~Backend();
  SQLite::Database& Data() { return *data; }
  std::string User;                             // "" while nobody is signed in
  static std::string DeviceId();                // guests are known by it, so others see it
  static std::string DeviceKey();               // a secret that proves which device it is
  void DeleteAccount(const std::string& uid);   // with its document and its scores

  void Together(const std::function<void()>& work);   // all its writes or none; may be nested

  void SortScores(bool on);   // off while thousands are written: it would triple the writing. Each start turns it on

  static void SetHasJobs(bool has);             // whether jobs run by themselves: tests call RunJobs() when they want them
  void RunJobs(const std::string& only = "");   // those that are due, to their end

  // Tokens are random, only their digest is stored, and each says for whom it stands.
  struct Token {
    std::string kind, subject, email;
  };
  std::string Issue(const Token& token, TimeSpan validFor);
  Token Redeem(const std::string& kind, const std::string& token);   // throws when it isn't valid

  void Changed(const std::string& collection);   // tells those who listen, in a later frame
  Signal<std::string> Changes;                   // "" when any collection may have changed

 private:
  void Watch();
  bool StepJobs(const std::string& only = "");
  bool Step(const std::string& name, const BackendJob& job);
  std::unique_ptr<SQLite::Database> data;
  std::unique_ptr<Checkpoints> checkpoints;   // ends before `data`
  int depth = 0;
  std::set<std::string> changed;
  std::map<std::string, int64_t> resting;    // jobs that failed, and until when they are left alone
  std::tuple<int, bool, std::string> seen;   // what others wrote, the network, who is signed in
};
