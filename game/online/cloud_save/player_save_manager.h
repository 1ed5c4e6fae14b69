#pragma once

#include "game/core/singletons.h"

// The player's progress as the older cloud save keeps it.
struct PlayerData {
  int CurrentLevel = 0;
  int HintQuantity = 0, FreezeQuantity = 0, MagnetQuantity = 0, ExtraTimeQuantity = 0;
  int PacksUnlocked = 0, ProgressUnlockPack = 0, StarQuantity = 0, CoinQuantity = 0;
  std::string HalloweenPack, ChristmasPack;
  std::string QuinPassData;   // always empty
  std::string SpecialObjectData;
  bool Transfered = false;   // a later version has copied it to the document database
  RECORD(PlayerData)
};

// The older cloud save: one record per account in the realtime database. The higher level wins, then the newer cloud save takes over.
// All of it waits until the backend is ready.
class PlayerSaveManager : public SingletonComponent<PlayerSaveManager> {
  COMPONENT(PlayerSaveManager, Component)

 public:
  void PullDataFromServerAndDoThing();   // one pull at a time
  void MigrateDataToFirestore();
  void CheckAndSave(const PlayerData& playerData);   // the cloud's record against the local progress
  void Save();                                       // the local progress, when somebody is signed in
  void DeleteDataAsync(Action<> action);             // record and account

  static PlayerData GetPlayerData();
  static void UpdatePlayerDataFromServer(const PlayerData& playerData);
  void SavePlayerDataToServer(const PlayerData& playerData, const std::string& id);
  // Both say nothing when the database can't be read.
  static Routine LoadPlayer(std::string id, std::function<void(const PlayerData*)> found);   // with none when there is no record
  static Routine SaveExists(std::string id, std::function<void(bool)> found);
  void EraseSave(const std::string& id);

 protected:
  void OnCreate() override;

 private:
  static Routine Delete(std::string id, Action<> action);

  RoutineHandle _routine;   // the pull that is under way
};
