/*
 * Keeps database nodes as JSON texts in files, with reading, writing and removal each run as the
 * work of an Answer. The three share nothing in memory, only the file name that FileOf makes of a
 * path.
 */
#include "engine/device/files.h"
#include "services/realtime_database/realtime_database.h"

namespace {

// One file per node in the data folder.
class LocalRealtimeDatabase : public RealtimeDatabase {
  // A node is found only under the path it was stored with: writing `a/b` doesn't change what
  // reading `a` gives.
  static std::string FileOf(const std::string& path) { return "services/realtime_database/" + PercentEncode(path) + ".json"; }

  Task<std::optional<std::string>> GetValue(const std::string& path) override {
    return Answer<std::optional<std::string>>("RealtimeDatabase.GetValue", {{"path", path}}, [=] { return Files::Read(FileOf(path)); });
  }
  Task<> SetRawJsonValue(const std::string& path, const std::string& json) override {
    return Answer<>("RealtimeDatabase.SetRawJsonValue", {{"path", path}, {"json", json}}, [=] {
      // Without the throw a failed write would look to the caller like a stored node.
      if (!Files::Write(FileOf(path), json)) throw std::runtime_error("the node can't be stored");
    });
  }
  Task<> RemoveValue(const std::string& path) override {
    return Answer<>("RealtimeDatabase.RemoveValue", {{"path", path}}, [=] { Files::Delete(FileOf(path)); });
  }
};

SERVICE(RealtimeDatabase, LocalRealtimeDatabase, "local")

}   // namespace
