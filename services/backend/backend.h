#pragma once

#include "services/service.h"

namespace SQLite {
class Database;
}

// What the local services of the backend share: one database, backend.db in the data folder, and who is signed in on this device.
class Backend {
 public:
  Backend();
  ~Backend();
  SQLite::Database& Data() { return *data; }
  std::string User;   // "" while nobody is signed in
  static std::string DeviceId();
  void DeleteAccount(const std::string& uid);   // with its document and its scores

  void Together(const std::function<void()>& work);   // all its writes or none; may be nested

  // Tokens are random, only their digest is stored, and each says for whom it stands.
  struct Token {
    std::string kind, subject, email;
  };
  std::string Issue(const Token& token, TimeSpan validFor);
  Token Redeem(const std::string& kind, const std::string& token);   // throws when it isn't valid

  void Changed(const std::string& collection);   // tells those who listen, in a later frame
  Signal<std::string> Changes;

 private:
  std::unique_ptr<SQLite::Database> data;
  std::set<std::string> changed;
};
