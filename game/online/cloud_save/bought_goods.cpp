#include "game/online/cloud_save/bought_goods.h"

#include <algorithm>
#include <limits>

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"

struct BoughtGoodsEntry {
  std::string Transaction, User;   // an account's purchases don't wander into another one
  int64_t Time = 0;
  int Coins = 0;
  std::vector<int> Boosters;        // by BoosterType
  Map<std::string, int> Seasonal;   // by the feature's field in the cloud and its season
  RECORD(BoughtGoodsEntry)
};
DESCRIBE(BoughtGoodsEntry, FIELDS(Transaction, User, Time, Coins, Boosters, Seasonal))

struct BoughtGoodsList {
  std::vector<BoughtGoodsEntry> Entries;   // the oldest first
  RECORD(BoughtGoodsList)
};
DESCRIBE(BoughtGoodsList, FIELDS(Entries))

namespace {

constexpr const char* kKey = "BoughtGoods";
constexpr size_t kMost = 60;
constexpr int kBoosters = static_cast<int>(BoosterType::ExtraBox) + 1;

using Entries = std::vector<BoughtGoodsEntry>;

Entries Read(const std::string& data) {
  BoughtGoodsList list;
  if (!data.empty() && !FromJson(data, list)) Log::Warning("The list of bought goods is damaged");
  return list.Entries;
}

// Only the newest are kept, so what is older than all of a full list has been there once.
bool Lacks(const Entries& list, const BoughtGoodsEntry& entry) {
  if (list.size() >= kMost && entry.Time <= list.front().Time) return false;
  return std::none_of(list.begin(), list.end(), [&](const BoughtGoodsEntry& other) { return other.Transaction == entry.Transaction; });
}

void Write(Entries list) {
  std::stable_sort(list.begin(), list.end(), [](const BoughtGoodsEntry& a, const BoughtGoodsEntry& b) { return a.Time < b.Time; });
  if (list.size() > kMost) list.erase(list.begin(), list.end() - kMost);
  Store::SetText(kKey, ToJson(BoughtGoodsList{std::move(list)}));
}

// Calls `use` for each feature that sells something and whose season runs; with a game from the cloud only for those that have a field in it.
template <class F>
void ForSeasonal(const ValueMap& game, F use) {
  for (const auto& [field, part] : Registry<CloudPart>::All())
    if (const std::string season = part.Season ? part.Season() : ""; !season.empty() && (!game || game.Has(field))) use(field + " " + season, part);
}

// Who plays, also before the sign-in has answered.
std::string Account() {
  if (LoginManager::IsLoggedIn()) return LoginManager::UserId();
  const ValueMap last = *LoginManager::LastLoginInfo;
  return last ? last.Get("firebaseUserId").Text() : "";
}

BoughtGoodsEntry Balance() {
  BoughtGoodsEntry now{.Coins = GameData::GetCoin()};
  for (int type = 0; type < kBoosters; type++) now.Boosters.push_back(BoosterTypeExtensions::GetTotal(static_cast<BoosterType>(type)));
  ForSeasonal(nullptr, [&](const std::string& key, const CloudPart& part) { now.Seasonal.Set(key, part.Count()); });
  return now;
}

void Give(const BoughtGoodsEntry& entry, const ValueMap& game) {
  Log::Info("Bought on another device: " + entry.Transaction);
  if (entry.Coins > 0)
    GameData::SetCoin(static_cast<int>(std::min<int64_t>(int64_t(GameData::GetCoin()) + entry.Coins, std::numeric_limits<int>::max())));
  for (int type = 0; type < std::min<int>(kBoosters, std::ssize(entry.Boosters)); type++)
    if (entry.Boosters[type] > 0) BoosterTypeExtensions::Increase(static_cast<BoosterType>(type), entry.Boosters[type]);
  ForSeasonal(game, [&](const std::string& key, const CloudPart& part) {
    if (const int* count = entry.Seasonal ? entry.Seasonal.Find(key) : nullptr; count && *count > 0) part.Add(*count);
  });
}

// The one list is part of the game that goes on; of the other one it gets what it lacks.
bool Add(const Entries& from, Entries to, const ValueMap& game = nullptr) {
  bool any = false;
  const Entries before = to;
  for (const BoughtGoodsEntry& entry : from) {
    if (!Lacks(before, entry)) continue;
    to.push_back(entry);
    if (entry.User != LoginManager::UserId()) continue;   // whose upload may have failed: he gets it when he comes back
    Give(entry, game);
    any = true;
  }
  Write(std::move(to));
  return any;
}

}   // namespace

void BoughtGoods::Keep(const std::string& transactionId, const std::function<void()>& grant) {
  const BoughtGoodsEntry before = Balance();
  grant();
  if (transactionId.empty()) return;
  BoughtGoodsEntry entry = Balance();
  entry.Coins -= before.Coins;
  for (int type = 0; type < kBoosters; type++) entry.Boosters[type] -= before.Boosters[type];
  entry.Transaction = transactionId;
  for (const auto& [key, count] : before.Seasonal)
    if (int* left = entry.Seasonal.Find(key)) *left -= count;
  entry.User = Account();
  entry.Time = Time::UtcNow().UnixSeconds();
  Entries list = Read(Data());
  list.push_back(std::move(entry));
  Write(std::move(list));
}

void BoughtGoods::PassOn(const std::string& from, const std::string& to) {
  Entries list = Read(Data());
  bool any = false;
  for (BoughtGoodsEntry& entry : list)
    if (entry.User == from && !entry.Transaction.starts_with("Mail_") && !entry.Transaction.starts_with("Gift_")) entry.User = to, any = true;
  if (any) Write(std::move(list));
}

std::string BoughtGoods::Data() { return Store::GetText(kKey); }

bool BoughtGoods::TakeOver(const std::string& cloudData) {
  const Entries cloud = Read(cloudData);
  return !cloud.empty() && Add(cloud, Read(Data()));
}

bool BoughtGoods::ReturnAfterPull(const std::string& cloudData, const ValueMap& game) { return Add(Read(Data()), Read(cloudData), game); }
