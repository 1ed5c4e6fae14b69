#pragma once

#include "game/core/singletons.h"

// Fetches a newer level table when remote configuration names one. It is used from the next home entry on.
class FirebaseStorageManager : public SingletonComponent<FirebaseStorageManager> {
  COMPONENT(FirebaseStorageManager, Component)

 public:
  void FetchCsv();   // whenever remote values were applied
  void CheckRemoteCsvData();
  Routine DownloadBytes(std::string location, Action<bool> completed);

  static std::optional<std::string> LoadLocalFile(const std::string& path,
                                                  bool useAppDataPath);   // the built-in table, unless the player's data folder has one
  static bool VerifyFileCompatibility(const std::string& text, const std::string& headerLine);

 protected:
  void OnCreate() override;

 private:
  Routine WaitAndCheck();
  void OnBackendReady() { isStorageInitialized = true; }
  void OnDownloaded(bool succeeded);

  bool isStorageInitialized = false;
  std::string fileContents;
};
