/*
 * Replaces the level table with a downloaded one when remote configuration names a newer version.
 * FetchCsv waits for the backend, then CheckRemoteCsvData applies the two remote switches, hands a
 * cached table to ConfigManager and starts a download if the remote version is higher. The
 * download ends in the local cache, not in ConfigManager, so a later check is what brings it into
 * use. Cached and downloaded text both pass through Accepted, which puts the built-in table in
 * place of one without the expected header.
 */
#include "game/levels/tables/firebase_storage_manager.h"

#include "engine/time/time.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/tables/config_manager.h"
#include "game/levels/tables/data_loader_helper.h"
#include "game/levels/tables/remote_level_storage_version.h"
#include "game/online/backend/firebase_manager.h"
#include "game/player/player_data_manager.h"
#include "services/cloud_storage/cloud_storage.h"

DESCRIBE(FirebaseStorageManager)
DESCRIBE(RemoteLevelStorageVersion, FIELDS(StorageLocation, Version, UseCsvConfig, UseLocalCsv))

std::optional<RemoteLevelStorageVersion> RemoteLevelStorageVersion::Read(const std::string& json) {
  // Empty text means that nothing was stored or published yet, so it gives none without a warning.
  if (json.empty()) return {};
  RemoteLevelStorageVersion version;
  const Json::Result read = Json::Read(json);
  if (read && FromValue(read.value, version)) return version;
  Log::Warning("Deserialization failed: " + (read ? std::string("it is no JSON object") : read.error));
  return {};
}

// Gives 1 if the server's version is higher, -1 if it is lower and 0 if both are equal. Input
// without exactly the given number of whole-number parts also gives 0, which the caller below
// treats as "not newer".
int DataLoaderHelper::CompareVersion(const std::string& server, const std::string& client, int parts) {
  const auto theirs = Split(server, "."), ours = Split(client, ".");
  const auto isWhole = [&](const std::vector<std::string>& version) {
    return version.size() == static_cast<size_t>(parts) &&
           std::all_of(version.begin(), version.end(), [](const auto& p) { return ParseInt(p).has_value(); });
  };
  if (!isWhole(theirs) || !isWhole(ours)) {
    Log::Error("Wrong input");
    return 0;
  }
  for (size_t i = 0; i < theirs.size(); i++) {
    Log::Info(Format("CompareVersion {0} {1}", theirs[i], ours[i]));
    // The first part that differs decides, and it is compared as a number, not as text: with two
    // parts, "1.10" against "1.9" gives 1, because 10 is more than 9.
    if (*ParseInt(theirs[i]) != *ParseInt(ours[i])) return *ParseInt(theirs[i]) > *ParseInt(ours[i]) ? 1 : -1;
  }
  return 0;
}

namespace {

// A foreign or broken file never becomes the level table.
std::string Accepted(const std::string& table) {
  // Without a line break find gives npos, and the whole text becomes the header. Without a
  // built-in table the header is empty, every table is refused and the result is empty text.
  const std::string builtIn = FirebaseStorageManager::LoadLocalFile(ConfigManager::CONFIG_PATH + "ConfigLevels", true).value_or("");
  const std::string header(Trim(builtIn.substr(0, builtIn.find('\n'))));
  return FirebaseStorageManager::VerifyFileCompatibility(table, header) ? table : builtIn;
}

}   // namespace

void FirebaseStorageManager::OnCreate() {
  Scene::Keep(GetNode());
  FirebaseService::FirebaseManager::CheckAndTryInit({this, &FirebaseStorageManager::OnBackendReady});
}

void FirebaseStorageManager::FetchCsv() { StartRoutine(WaitAndCheck()); }

Routine FirebaseStorageManager::WaitAndCheck() {
  const Stopwatch waited;
  co_await Until([this, waited] { return isStorageInitialized || waited.Seconds() > 15; });
  // The wait ends on readiness or after 15 seconds, so the flag has to be asked again to tell the
  // two apart.
  if (isStorageInitialized)
    CheckRemoteCsvData();
  else
    Log::Info("Firebase initialization timed out.");
}

void FirebaseStorageManager::CheckRemoteCsvData() {
  const std::string remoteText = FirebaseRemoteConfigMgr::ConfigLevelSetting, localText = DataLoaderHelper::LocalLevelConfigVersion();
  // One of the two texts is enough to go on: with no remote setting, a cached table can still be
  // used below.
  if (remoteText.empty() && localText.empty()) return;
  const auto local = RemoteLevelStorageVersion::Read(localText), remote = RemoteLevelStorageVersion::Read(remoteText);
  // If the remote setting can't be read, both switches keep the values they had.
  if (remote) {
    FirebaseRemoteConfigMgr::UseCsvConfig = remote->UseCsvConfig;
    FirebaseRemoteConfigMgr::UseLocalCsv = remote->UseLocalCsv;
  }
  Log::Info(Format("UseCsvConfig: {0}, UseLocalCsv: {1}", FirebaseRemoteConfigMgr::UseCsvConfig.Get(), FirebaseRemoteConfigMgr::UseLocalCsv.Get()));
  if (const std::string cached = DataLoaderHelper::LocalLevelConfig(); !FirebaseRemoteConfigMgr::UseLocalCsv && !cached.empty()) {
    const std::string table = Accepted(cached);
    // A refused cache is overwritten with its replacement, so the next check does not meet the
    // same text again.
    if (table != cached) DataLoaderHelper::SetLocalLevelConfig(table);
    ConfigManager::I()->OverrideLevelConfigsData(table);
  }

  // A missing or unreadable local version counts as older. Otherwise remote "12" against local
  // "11" gives 1 and goes on, while "12" against "12" gives 0 and stops here.
  if (!remote || (local && DataLoaderHelper::CompareVersion(remote->Version, local->Version, 1) < 1)) return;
  DataLoaderHelper::SetLocalLevelConfigVersion(remoteText);   // before the download: one that fails is not tried at every start
  if (!remote->StorageLocation.empty()) StartRoutine(DownloadBytes(remote->StorageLocation, {this, &FirebaseStorageManager::OnDownloaded}));
}

void FirebaseStorageManager::OnDownloaded(bool succeeded) {
  Log::Info("downloaded: " + ToText(succeeded));
  if (!succeeded) return Log::Info("Cannot fetch remote csv from firebase service");
  DataLoaderHelper::SetLocalLevelConfig(Accepted(fileContents));
  PlayerDataManager::SetValue<std::string>(PlayerDataEnum::CacheConfigLevelSetting, FirebaseRemoteConfigMgr::ConfigLevelSetting);
}

// The location is taken by value because the routine outlives its caller's local variables; a
// reference would dangle after the first wait.
Routine FirebaseStorageManager::DownloadBytes(std::string location, Action<bool> completed) {
  Log::Info(Format("Downloading {0} ...", location));
  const Task<std::string> download = Service<CloudStorage>().GetBytesAsync(location);
  co_await download;
  if (!download.Succeeded()) {
    Log::Warning(Format("HTTP Result Code: {0}\n", download.Code()) + download.Error());
    completed(false);
    Log::Info("Fetch firebase storage fail!!!");
    co_return;
  }
  Log::Info("Finished downloading bytes");
  // This must be filled before completed(true), since OnDownloaded reads the table from here.
  fileContents = MendUtf8(download.Result());
  completed(true);
  Log::Info(Format("File Size {0} bytes\n", fileContents.size()));
}

std::optional<std::string> FirebaseStorageManager::LoadLocalFile(const std::string& path, bool useAppDataPath) {
  return ReadConfigText(path, useAppDataPath);
}

bool FirebaseStorageManager::VerifyFileCompatibility(const std::string& text, const std::string& headerLine) {
  // An empty header would be found in any text, so it has to be refused explicitly.
  return !text.empty() && !headerLine.empty() && Contains(text, headerLine);
}
