/*
 * Reconciles the device's progress with one JSON record per account in the realtime database. A
 * pull picks the account id, reads the record in a coroutine and hands it to CheckAndSave, which
 * compares levels unless the record is marked as transferred. Without a record the local game is
 * saved or the document sync takes over, while an unreadable or damaged record changes nothing.
 * What Save() writes is marked as transferred, so a later pull skips the comparison and goes
 * straight to the document sync. Work on the database waits until FirebaseManager reports the
 * backend ready.
 */
#include "game/online/cloud_save/player_save_manager.h"

#include "game/flow/save_load_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/online/backend/firebase_manager.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/firebase_auth.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/sign_in_type.h"
#include "game/social/profiles/social_account_data.h"
#include "services/realtime_database/realtime_database.h"

DESCRIBE(PlayerData, FIELDS(CurrentLevel, HintQuantity, FreezeQuantity, MagnetQuantity, ExtraTimeQuantity, PacksUnlocked, ProgressUnlockPack,
                            StarQuantity, CoinQuantity, HalloweenPack, ChristmasPack, QuinPassData, SpecialObjectData, Transfered))
DESCRIBE(PlayerSaveManager)

namespace {

using FirebaseService::FirebaseAuth;
using FirebaseService::FirebaseManager;
using Boosters = BoosterTypeExtensions;
using ObjectManagement::Object::SpecialObjectType;

constexpr int kGuest = static_cast<int>(SignInType::Guest);   // from the next one on a provider stands behind the account

// Gives -1 both when there is no login record and when its "signInType" isn't a number.
int TypeOf(const ValueMap& login) { return login ? static_cast<int>(login.Get("signInType").Number(-1)) : -1; }
std::string IdOf(const Shared<FirebaseUser>& user) { return user ? user->UserId : ""; }

// The older sign-in decides where it has a record. "" stands for no account.
std::string OlderId() { return TypeOf(FirebaseAuth::LastLoginInfo) > kGuest ? IdOf(FirebaseAuth::CurrentUser) : ""; }
// An older login record decides alone: if it belongs to a guest the result is "", even when
// LoginManager knows a provider.
std::string IdToLoad() {
  if (*FirebaseAuth::LastLoginInfo) return OlderId();
  return TypeOf(LoginManager::LastLoginInfo) > kGuest ? IdOf(LoginManager::CurrentUser) : "";
}
// Less strict than IdToLoad: without an older record a LoginManager guest has an id here, too, so
// a guest's progress can be saved but isn't pulled.
std::string IdToSave() { return *FirebaseAuth::LastLoginInfo ? OlderId() : IdOf(LoginManager::CurrentUser); }

// Looks only at LoginManager's login; for a guest or without a login nothing is marked.
void MarkMigrated() {
  if (const int type = TypeOf(LoginManager::LastLoginInfo); type > kGuest) GameData::SetMigratedDataToFirestore(static_cast<SignInType>(type));
}

void SyncWithFirestore(bool force) {
  Log::Info("xxCheckSyncDataFromFirestore");
  QBX_SocialAccountData::CheckSyncDataFromFirestore(force);
}

// What the cloud knows of a season that this device doesn't.
void RestoreSeason(SpecialObjectType season, const std::string& eventData) {
  if (eventData.empty()) return;
  if (SpecialEventPackManager::GetEvent(ToText(season)).empty()) {
    SpecialEventPackManager::SetEvent(ToText(season), eventData);
    EventOffer::StateEventOffer::OnBoughtPack(eventData);
  }
  // Outside the check above, so the objects are unlocked even when the device already knew the
  // event.
  SpecialObjectManager::Instance()->SetUnlockObjectByType(season);
}

}   // namespace

void PlayerSaveManager::OnCreate() { Scene::Keep(GetNode()); }

// Takes a snapshot of the local game. QuinPassData isn't set and so stays empty. Transfered is
// always true, so once this record is written the next CheckAndSave no longer compares levels.
PlayerData PlayerSaveManager::GetPlayerData() {
  return {.CurrentLevel = GameData::GetCurrentLevel(),
          .HintQuantity = Boosters::GetTotal(BoosterType::Hint),
          .FreezeQuantity = Boosters::GetTotal(BoosterType::Freeze),
          .MagnetQuantity = Boosters::GetTotal(BoosterType::Magnet),
          .ExtraTimeQuantity = Boosters::GetTotal(BoosterType::ExtraTime),
          .PacksUnlocked = NewPackController::GetTotalPackUnlocked(),
          .ProgressUnlockPack = NewPackController::GetLevelProgressUnlockPack(),
          .StarQuantity = ChestUtilities::GetStarChestProgress(),
          .CoinQuantity = GameData::GetCoin(),
          .HalloweenPack = SpecialEventPackManager::GetEvent(ToText(SpecialObjectType::Halloween_2021)),
          .ChristmasPack = SpecialEventPackManager::GetEvent(ToText(SpecialObjectType::Christmas_2021)),
          .SpecialObjectData = SpecialObjectManager::GetData(),
          .Transfered = true};
}

// Overwrites the numbers as they come, without a range check; the two seasons are only added to,
// since RestoreSeason skips empty texts and keeps an event the device already has.
void PlayerSaveManager::UpdatePlayerDataFromServer(const PlayerData& playerData) {
  GameData::SetCurrentLevel(playerData.CurrentLevel);
  GameData::SetCoin(playerData.CoinQuantity);
  Boosters::SetTotal(BoosterType::Hint, playerData.HintQuantity);
  Boosters::SetTotal(BoosterType::Freeze, playerData.FreezeQuantity);
  Boosters::SetTotal(BoosterType::Magnet, playerData.MagnetQuantity);
  Boosters::SetTotal(BoosterType::ExtraTime, playerData.ExtraTimeQuantity);
  ChestUtilities::SetStarChestProgress(playerData.StarQuantity);
  NewPackController::SetTotalPackUnlocked(playerData.PacksUnlocked);
  NewPackController::SetProgressUnlockPack(playerData.ProgressUnlockPack);
  RestoreSeason(SpecialObjectType::Halloween_2021, playerData.HalloweenPack);
  RestoreSeason(SpecialObjectType::Christmas_2021, playerData.ChristmasPack);
  // Raised after every value is set, so that listeners don't see half of the old game and half of
  // the new one.
  GameData::OnReplaced->Raise();
  if (const auto loader = ObjectLoader::I()) loader->Init();
}

// ---------------------------------------------------------------- pulling

Routine PlayerSaveManager::LoadPlayer(std::string id, std::function<void(const PlayerData*)> found) {
  // The routine is suspended here until the backend is ready. The id and the callback are taken by
  // value because they must outlive the caller's own.
  co_await Until(&FirebaseManager::HasInstance);
  const auto read = Service<RealtimeDatabase>().GetValue(id);
  co_await read;
  PlayerData record;
  // There are four outcomes, and `found` is called for two of them: with nullptr when the record
  // is missing, with the record when it parses. After a failed read or damaged JSON it isn't
  // called, so no caller saves over something it couldn't read. The pointer leads into this
  // routine's own `record`, so a callback must copy what it wants to keep.
  if (!read.Succeeded())
    Log::Warning("The cloud save can't be read: " + read.Error());   // it may well exist: saving now would replace it
  else if (!read.Result())
    found(nullptr);
  else if (FromJson(*read.Result(), record))
    found(&record);
  else
    Log::Error("The cloud save is damaged");
}

void PlayerSaveManager::PullDataFromServerAndDoThing() {
  const std::string id = IdToLoad();
  // A missing id and a pull that is still under way end in the same warning; the second request is
  // dropped, not queued.
  if (id.empty() || _routine) return Log::Warning("NOT LOG IN YET");
  _routine = StartRoutine(LoadPlayer(id, [this](const PlayerData* record) {
    if (record) return CheckAndSave(*record);
    // Reached only when the database answered that there is no record, so the local game becomes
    // the first one.
    Save();
    Log::Warning("no save game");
  }));
}

void PlayerSaveManager::MigrateDataToFirestore() {
  const std::string id = IdToLoad();
  // Without an older id, or during a pull, the document sync can still run: a LoginManager
  // provider next to an older guest record gives an empty id here, and the sync is forced to read
  // the user anew.
  if (id.empty() || _routine) {
    Log::Warning("NOT LOG IN YET");
    if (!*LoginManager::LastLoginInfo) return;
    const int type = TypeOf(LoginManager::LastLoginInfo);
    Log::Info("loginType: " + ToText(static_cast<SignInType>(type)));
    if (type > kGuest) SyncWithFirestore(true);
    return;
  }
  _routine = StartRoutine(LoadPlayer(id, [this](const PlayerData* record) {
    if (record) {
      Log::Info("playerData.Transfered: " + ToText(record->Transfered));
      return CheckAndSave(*record);
    }
    // There is nothing to carry over, so the account counts as migrated at once and the document
    // sync takes its turn.
    MarkMigrated();
    SocialAccountData::SyncDataWithServerData();
    Log::Warning("No save game on realtime database");
  }));
}

// Picks the winner by level. With local 12 and cloud 20 the cloud's values replace the local ones;
// with local 20 and cloud 12, or with equal levels, the local game stays and is written over the
// record.
void PlayerSaveManager::CheckAndSave(const PlayerData& playerData) {
  const int local = GameData::GetCurrentLevel();
  Log::Warning("local " + ToText(local));
  Log::Warning("server " + ToText(playerData.CurrentLevel));
  Log::Warning("playerData.Transfered: " + ToText(playerData.Transfered));
  // Checked before the levels: a transferred record is out of the running, however high its level
  // is.
  if (playerData.Transfered) {
    MarkMigrated();
    SyncWithFirestore(false);
  } else if (local < playerData.CurrentLevel) {
    Log::Warning("IGNORE LOCAL");
    SaveLoadManager::ClearSaveGame(false);
    UpdatePlayerDataFromServer(playerData);
    Log::Info("playerdata is transfered: " + ToText(playerData.Transfered));
    SocialAccountData::SyncDataWithServerData();
    // Writes back what was just taken over, now marked as transferred, so this record is compared
    // only once.
    Save();
  } else {
    local == playerData.CurrentLevel ? Log::Info("Same level") : Log::Warning("IGNORE SERVER");
    Save();
    SocialAccountData::SyncDataWithServerData();
  }
}

// ---------------------------------------------------------------- saving and deleting

void PlayerSaveManager::Save() {
  // Does nothing when IdToSave finds nobody.
  if (const std::string id = IdToSave(); !id.empty()) SavePlayerDataToServer(GetPlayerData(), id);
}

void PlayerSaveManager::SavePlayerDataToServer(const PlayerData& playerData, const std::string& id) {
  Log::Warning("save player");
  // The JSON is made now, not when the backend is ready: a write that has to wait still carries
  // the progress of the moment it was asked for. The lambda copies both texts for the same reason.
  const std::string json = ToJson(playerData);
  Log::Info("json data: " + json);
  FirebaseManager::CheckAndTryInit([=] {
    Service<RealtimeDatabase>().SetRawJsonValue(id, json).Then([](const Task<>& written) {
      if (!written.Succeeded()) return Log::Warning("The cloud save can't be written: " + written.Error());
      Log::Info("Migrated Data To Firestore");
      // Marked only after the database confirmed the write; after a failure the account stays as
      // it was.
      MarkMigrated();
    });
  });
}

// Reads and parses the whole record through LoadPlayer, so a damaged one gives no answer either,
// neither true nor false.
Routine PlayerSaveManager::SaveExists(std::string id, std::function<void(bool)> found) {
  return LoadPlayer(id, [found](const PlayerData* record) { found(record != nullptr); });
}

// Queued until the backend is ready; the outcome isn't awaited or reported.
void PlayerSaveManager::EraseSave(const std::string& id) {
  FirebaseManager::CheckAndTryInit([id] { Service<RealtimeDatabase>().RemoveValue(id); });
}

// Uses the older login only. Without a provider there the id is "", nothing is deleted and just
// the action runs.
void PlayerSaveManager::DeleteDataAsync(Action<> action) { StartRoutine(Delete(OlderId(), std::move(action))); }

Routine PlayerSaveManager::Delete(std::string id, Action<> action) {
  if (!id.empty()) {
    co_await Until(&FirebaseManager::HasInstance);
    Log::Warning("delete player");
    const Task<> removed = Service<RealtimeDatabase>().RemoveValue(id);
    co_await removed;
    // The account goes only after its record is gone: if the removal fails, the account is kept
    // and still leads to the record.
    if (removed.Succeeded()) {
      Log::Warning("Deleted Account On RealtimeDatabase");
      Log::Warning("Start Account On Authentication.");
      const auto service = FirebaseAuth::I();
      if (const auto deleted = service ? service->DeleteAccount() : std::nullopt) {
        co_await *deleted;
        Log::Warning(deleted->Succeeded() ? "Delete Account Authentication Success." : "Delete Account Authentication Failed.");
      }
    } else {
      Log::Warning("Delete Account Failed.");
    }
  }
  // Runs on each path, also after a failed deletion, and isn't told the outcome.
  if (action) action();
}
