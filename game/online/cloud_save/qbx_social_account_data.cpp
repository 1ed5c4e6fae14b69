/*
 * Turns the local game into the document's "gameData" map and back, and decides which of the two
 * goes on. SyncDataWithServerData compares levels: a missing, unreadable or lower cloud level
 * leads to a push, a higher one to a pull, and an equal one only takes over goods bought
 * elsewhere. PullPlayerDataFromServer writes the fields within one Store::Together and raises
 * OnReplaced afterwards. CheckSyncDataFromFirestore starts the merge, which needs a signed-in
 * user, a linked provider and loaded remote config. Field names are shared by push and pull, so
 * both sides must change together.
 */
#include "game/online/cloud_save/qbx_social_account_data.h"

#include "engine/device/store.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/notices/notification_dot.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/saves/string_compression.h"
#include "game/flow/save_load_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/levels/packs/special_pack.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/user_manager.h"
#include "game/player/booster_type.h"
#include "game/player/boosters_unlock_status.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/profiles/social_account_data.h"

namespace {

using Boosters = BoosterTypeExtensions;
using ObjectManagement::Object::SpecialObjectType;

// The texts are the names under which counts lie in stored documents; after renaming one, the
// counts saved under the old name would no longer be read.
constexpr std::pair<const char*, BoosterType> kBoosters[] = {
    {"hint", BoosterType::Hint}, {"freeze", BoosterType::Freeze},   {"magnet", BoosterType::Magnet},    {"timeBooster", BoosterType::ExtraTime},
    {"undo", BoosterType::Undo}, {"shuffle", BoosterType::Shuffle}, {"extraBox", BoosterType::ExtraBox}};
constexpr const char* kBoughtGoods = "boughtGoods";
constexpr std::pair<const char*, SpecialObjectType> kSeasons[] = {{"halloweenPack", SpecialObjectType::Halloween_2021},
                                                                  {"christmasPack", SpecialObjectType::Christmas_2021}};

// None when the field is missing or negative: the local value stays.
std::optional<int> NumberIn(const ValueMap& data, const char* key) {
  if (!data.Has(key)) return {};
  // Text that isn't a number counts as 0, not as missing: "12" gives 12, "abc" gives 0 and "-3"
  // gives none.
  const int number = ParseInt(data.Get(key).Text()).value_or(0);
  return number < 0 ? std::nullopt : std::optional(number);
}
std::string TextIn(const ValueMap& data, const char* key) { return data.Get(key).Text(); }

void PullCoins(const ValueMap& data) {
  // The second half of the condition matters when "newCoin" is there but negative: the local coins
  // stay, and the old "coin" field isn't used in its place.
  if (const auto coins = NumberIn(data, "newCoin"); coins || data.Has("newCoin")) {
    if (coins) GameData::SetCoin(*coins);
  } else if (const auto old = NumberIn(data, "coin")) {   // each was worth ten of today's
    // Multiplied in 64 bits and then capped: 250 becomes 2500, while 300000000 would give
    // 3000000000 and is set to 2147483647 instead of overflowing.
    GameData::SetCoin(static_cast<int>(std::min<int64_t>(int64_t(*old) * 10, std::numeric_limits<int>::max())));
  }
}

void PullPacks(const ValueMap& data) {
  if (const auto packs = NumberIn(data, "totalPack")) NewPackController::SetTotalPackUnlocked(*packs);
  // Asked after the cloud's pack count is set, so it judges the pulled game. Below the minimum the
  // offset starts at 0 and the cloud's "offsetPack" is ignored.
  if (!NewPackController::IsUnlockedMinPack()) {
    NewPackController::UpdateNewPackForOldUser();
    // Parsed offsets in the other branch don't go through NumberIn, so a negative one is accepted
    // there and unreadable text leaves the local offset.
    PlayerDataManager::SetValue<int>(PlayerDataEnum::PackOffset, 0);
  } else if (const auto offset = ParseInt(TextIn(data, "offsetPack"))) {
    PlayerDataManager::SetValue<int>(PlayerDataEnum::PackOffset, *offset);
  }
  // Comes last, so the cloud's progress stands whatever the branches above did.
  if (const auto progress = NumberIn(data, "progressPack")) NewPackController::SetProgressUnlockPack(*progress);
}

void PullSeasons(const ValueMap& data) {
  for (const auto& [key, season] : kSeasons) {
    const std::string bought = TextIn(data, key);
    // The push writes "" for a season without an event, so an empty text means there is nothing to
    // restore.
    if (bought.empty()) continue;
    // An event the device already has isn't overwritten or reported as bought again; its objects
    // are unlocked either way.
    if (SpecialEventPackManager::GetEvent(ToText(season)).empty()) {
      SpecialEventPackManager::SetEvent(ToText(season), bought);
      EventOffer::StateEventOffer::OnBoughtPack(bought);
    }
    SpecialObjectManager::Instance()->SetUnlockObjectByType(season);
  }
  // The push writes only the compressed field; the plain one is read when a document lacks it.
  const std::string objects = data.Has("specialObjectDataCompressed") ? StringCompression::Decode(TextIn(data, "specialObjectDataCompressed"))
                                                                      : TextIn(data, "specialObjectData");
  if (Json::Parse(objects).IsNone()) return;   // missing or damaged: the device's own stays
  SpecialObjectManager::SetData(objects);
  SpecialObjectManager::LoadData();
  SpecialPackDataExtension::UnlockPack();
  if (const auto loader = ObjectLoader::I()) {
    loader->UpdateListSpecialObject();
    loader->AddObjectToSpecialObjectManager();
  }
}

void PullFeatures(const ValueMap& data) {
  for (const auto& [field, part] : Registry<CloudPart>::All()) {
    const std::string packed = TextIn(data, field.c_str());
    // A feature without its field in the document keeps its local state.
    if (packed.empty() || !part.Pull) continue;
    Log::Info("QBX_SocialAccountData pull " + field + ": " + packed);
    // An empty text after decoding counts as damaged, so Pull isn't called and the feature keeps
    // what it has.
    if (const std::string state = StringCompression::Decode(packed); !state.empty()) part.Pull(state);
  }
}

// The device's own game goes on, with what another one bought.
bool TakeOverGoods(const ValueMap& data) {
  // True only when something was taken over, which tells the caller that a push is worthwhile.
  if (!BoughtGoods::TakeOver(TextIn(data, kBoughtGoods))) return false;
  GameData::OnReplaced->Raise();
  return true;
}

}   // namespace

// The order of SignInUserKeys decides when several providers are linked. Anonymous and guest
// sign-ins don't count, nor does a provider the player has logged out of.
std::optional<SignInType> QBX_SocialAccountData::FirstProvider() {
  for (const auto& [type, key] : SignInConst::SignInUserKeys)
    if (type != SignInType::Anonymous && type != SignInType::Guest && HaveProvider(type) && !SocialLoginButtonManager::GetDidLogoutProvider(type))
      return type;
  return {};
}

bool QBX_SocialAccountData::HaveProvider(SignInType type) {
  const std::string* key = SignInConst::Find(SignInConst::SignInUserKeys, type);
  // The order of the tests matters: CurrentUser is looked into only after it is known to be there.
  return key && LoginManager::IsLoggedIn() && *UserManager::CurrentUser && UserManager::CurrentUser->Has(*key);
}

ValueMap QBX_SocialAccountData::PlayerDataToPushToServer() {
  // A null map tells the caller that there is nothing to push.
  if (!HaveAnyProvider()) {
    Log::Info("=== PlayerDataToPushToServer not enough trigger");
    return nullptr;
  }
  ValueMap data{{"level", GameData::GetCurrentLevel()}, {"newCoin", GameData::GetCoin()}};
  for (const auto& [key, booster] : kBoosters) data.Set(key, Boosters::GetTotal(booster));
  data.Set("totalPack", NewPackController::GetTotalPackUnlocked());
  data.Set("progressPack", NewPackController::GetLevelProgressUnlockPack());
  data.Set("star", ChestUtilities::GetStarChestProgress());
  for (const auto& [key, season] : kSeasons) data.Set(key, SpecialEventPackManager::GetEvent(ToText(season)));
  data.Set("specialObjectDataCompressed", StringCompression::Encode(SpecialObjectManager::GetData()));
  data.Set("offsetPack", PlayerDataManager::GetValue<int>(PlayerDataEnum::PackOffset));
  if (const std::string goods = BoughtGoods::Data(); !goods.empty()) data.Set(kBoughtGoods, goods);
  const auto& unlocked = *BoostersUnlockStatus::Instance;
  data.Set("boostersUnlockStatus", unlocked ? unlocked->GetData() : "");
  // A feature without Push, or with an empty state, leaves no field behind, so a later pull
  // doesn't call its Pull.
  for (const auto& [field, part] : Registry<CloudPart>::All())
    if (const std::string state = part.Push ? part.Push() : ""; !state.empty()) data.Set(field, StringCompression::Encode(state));
  return data;
}

void QBX_SocialAccountData::PullPlayerDataFromServer(const ValueMap& gameData) {
  // Kept from before the pull, to tell afterwards whether the object loader has to start anew.
  const int packsBefore = NewPackController::GetTotalPackUnlocked();
  bool hasReturned = false;
  // The writes are grouped so that an interruption can't leave one part from the cloud and another
  // from the device.
  Store::Together([&] {
    SaveLoadManager::ClearSaveGame(false);
    GameData::UpdateBoosterTutorial();
    // A level that is missing, unreadable or below 1 leaves the local level and its chest alone.
    if (const int level = NumberIn(gameData, "level").value_or(0); level > 0) {
      GameData::ForceUpdateLevel(level);
      PlayerDataManager::ResetValue<int>(PlayerDataEnum::TempDataLevelChest);
      // The chest value lies one above the level: a cloud level of 20 stores 21.
      PlayerDataManager::SetValue<int>(PlayerDataEnum::LevelChestValue, level + 1);
    }
    PullCoins(gameData);
    for (const auto& [key, booster] : kBoosters)
      if (const auto count = NumberIn(gameData, key)) Boosters::SetTotal(booster, *count);
    PullPacks(gameData);
    if (const auto stars = NumberIn(gameData, "star")) ChestUtilities::SetStarChestProgress(*stars);
    PullSeasons(gameData);
    PullFeatures(gameData);
    const auto& unlocked = *BoostersUnlockStatus::Instance;
    if (unlocked && gameData.Has("boostersUnlockStatus")) unlocked->SetData(TextIn(gameData, "boostersUnlockStatus"));
    // Must stay behind the pulls above: coins, boosters and feature states are set outright there,
    // which would wipe out anything added earlier.
    hasReturned = BoughtGoods::ReturnAfterPull(TextIn(gameData, kBoughtGoods), gameData);
  });
  const auto loader = ObjectLoader::I();
  if (loader && NewPackController::GetTotalPackUnlocked() != packsBefore) loader->Init();
  HomeButtonExtensions::ForgetChecks();   // at another level other buttons are open
  GameData::OnReplaced->Raise();
  if (hasReturned) SocialAccountData::PushPlayerDataToServer();   // the account's other phones get it, too
}

// With local level 20, a cloud level of 12 leads to a push, 20 to a look at the bought goods and
// 25 to a pull. Unreadable text counts as 0 and leads to a push.
void QBX_SocialAccountData::SyncDataWithServerData(const ValueMap& gameData) {
  const auto push = [](const char* why) {
    Log::Info(std::string("SocialAccountData ") + why);
    SocialAccountData::PushPlayerDataToServer();
  };
  if (!gameData.Has("level")) return push("level not exist");
  Log::Info("SocialAccountData " + gameData.Get("level").Text());
  const int cloud = ParseInt(gameData.Get("level").Text()).value_or(0), local = GameData::GetCurrentLevel();
  if (cloud < 1) return push("level <= 0");
  if (cloud < local) return push("level < GameData.GetCurrentLevel()");
  if (cloud == local) {
    // Pushes only when goods were taken over; otherwise equal levels would cause a write at each
    // sync.
    if (TakeOverGoods(gameData)) push("has new purchases");
    return;
  }
  Log::Info("SocialAccountData level > GameData.GetCurrentLevel()");
  SocialAccountData::PullPlayerDataFromServer();
}

static void SyncData() {
  Log::Info("StateHome - SyncData");
  const auto merge = [] {
    GameData::OnReplaced->Raise();
    SocialAccountData::SyncDataWithServerData();
    GameData::OnReplaced->Raise();
  };
  // The merge waits for the remote config; without its manager nothing is merged.
  if (const auto remote = FirebaseRemoteConfigMgr::I()) remote->WaitForLoaded(merge);
}

void QBX_SocialAccountData::CheckSyncDataFromFirestore(bool force) {
  Log::Info("StateHome - CheckSyncDataFromFirestore");
  Log::Info("CheckSyncDataFromFirestore1");
  if (!*UserManager::CurrentUser || !LoginManager::IsLoggedIn()) return;
  Log::Info("CheckSyncDataFromFirestore2");
  if (!HaveAnyProvider()) return Log::Info("===Social QBX: HomeOnEnter not enough trigger (LoadUser)");
  Log::Info("CheckSyncDataFromFirestore5");
  // Without force the user data already in memory is used; with it, the merge runs only after a
  // successful load that found a user.
  if (!force) return SyncData();
  UserManager::LoadUser([](bool success, bool hasUser) {
    Log::Info("UserManager.instance.LoadUser success: " + ToText(success));
    Log::Info("UserManager.instance.LoadUser hasUser: " + ToText(hasUser));
    if (success && hasUser) SyncData();
    // Refreshed after a failed load, too.
    Quinberry::NotificationDot::RefreshAllNotificationDots();
  });
}

// With local level 20, a cloud copy at 21 gives false and nothing is touched. One at 20 or lower,
// or without a level, gives true, whether or not there were goods to take over.
bool QBX_SocialAccountData::MayReplace(const ValueMap& gameData) {
  if (NumberIn(gameData, "level").value_or(0) > GameData::GetCurrentLevel()) return false;
  TakeOverGoods(gameData);
  return true;
}
