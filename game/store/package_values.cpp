/*
 * Settles what each package of the shop holds and which packages a player is offered. FetchConfig
 * reads both from remote configuration; a text that is empty, unchanged or unreadable leaves the
 * earlier data in place, and built-in data stands behind it. A product is looked up in the remote
 * list first and then in the built-in one. Reward texts are parsed at their first use and kept,
 * and GetRewardData turns them into what the game grants. The lists are static and shared, and the
 * reward pointers handed out lead into them.
 */
#include "game/store/package_values.h"

#include "engine/scene/assets.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/online/backend/firebase_manager.h"
#include "game/player/booster_type.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/base_item.h"
#include "game/store/iap_manager.h"
#include "game/store/purchased_spend_history.h"

namespace InAppPurchaseConfig {

DESCRIBE(RewardList, FIELDS(Rewards))
DESCRIBE(ProductValue, FIELDS(ProductId, RewardList))
DESCRIBE(ProductValueList, FIELDS(ProductValues))
DESCRIBE(Audience, FIELDS(AudienceType, Default, More))
DESCRIBE(PackageLocation, FIELDS(Audiences))

// ---------------------------------------------------------------- the records

RewardData RewardData::Parse(const std::string& text) {
  // "Booster,2,true" becomes Booster with quantity 2 and TimeConfig set; "Coin,500" has no third
  // part and leaves TimeConfig false.
  const auto parts = Split(text, ",");
  if (parts.size() < 2) throw DataError("Not enough data");
  const std::string name(Trim(parts[0]));
  const auto kind = TableOfEnum(InAppPurchaseConfig::RewardType()).Find(name, false);
  // A first part that is no name of the enum is read as its number instead.
  const auto number = kind ? std::optional<int>(static_cast<int>(*kind)) : ParseInt(name);
  const auto quantity = ParseInt(parts[1]);
  if (!number || !quantity) throw DataError("'" + text + "' is no reward");
  RewardData reward{static_cast<InAppPurchaseConfig::RewardType>(*number), *quantity};
  if (parts.size() > 2) {
    const auto isTime = ParseBool(parts[2]);
    if (!isTime) throw DataError("'" + parts[2] + "' is neither true nor false");
    reward.TimeConfig = *isTime;
  }
  return reward;
}
std::string RewardData::ToString() const { return Format("{0},{1}, {2}", ToText(RewardName), Quantity, TimeConfig); }

const std::vector<RewardData>& RewardList::Parsed() const {
  // Parsed once and then kept, so Rewards must be complete before the first call; texts added
  // later would not show up here.
  if (parsed) return *parsed;
  parsed.emplace();
  for (const std::string& text : Rewards) {
    try {
      // A broken text costs only itself: it is logged and left out, and the others still count.
      parsed->push_back(RewardData::Parse(text));
    } catch (const std::exception& e) {
      Log::Warning(e.what());
    }
  }
  return *parsed;
}
bool RewardList::IsValid() const {
  // Looks only at the entries that could be parsed. "Coin,0" and "Coin,-5" can be parsed but fail
  // here.
  return std::all_of(Parsed().begin(), Parsed().end(), [](const RewardData& reward) { return reward.Quantity > 0; });
}
std::string RewardList::ToString() const {
  std::vector<std::string> texts;
  for (const RewardData& reward : Parsed()) texts.push_back(reward.ToString());
  return Join(texts, ",");
}

bool ProductValueList::IsValid() const {
  // One product without an id or with a bad quantity makes the whole list invalid, not just that
  // product.
  return std::all_of(ProductValues.begin(), ProductValues.end(),
                     [](const ProductValue& value) { return !value.ProductId.empty() && value.RewardList.IsValid(); });
}
const ProductValue* ProductValueList::GetProductValue(const std::string& productId) const {
  for (const ProductValue& value : ProductValues)
    if (value.ProductId == productId) return &value;
  return nullptr;
}

// The AudienceType texts must be spelled like the enum's names, because AudienceIn compares them
// with ToText. The entries of Default and More are the configuration names that GetPackageName
// translates.
const char* const Audience::DefaultValue = R"({"Audiences":[
  {"AudienceType":"NonPurchaser","Default":["starter","master","coinfree","packcoin2","packcoin3"],
   "More":["coinfreevideo","teamoffer","eventoffer","weeklyoffer","starter","master","super","mega","giant","legendary","noadspecial",
           "packcoin1","packcoin2","packcoin3","packcoin4","packcoin5","packcoin6"]},
  {"AudienceType":"Purchaser","Default":["starter","master","coinfree","packcoin2","packcoin3"],
   "More":["coinfreevideo","teamoffer","eventoffer","weeklyoffer","starter","master","super","mega","giant","legendary","happy","noadspecial",
           "packcoin1","packcoin2","packcoin3","packcoin4","packcoin5","packcoin6"]},
  {"AudienceType":"StarterPurchaser","Default":["legendary","giant","coinfree","packcoin2","packcoin3"],
   "More":["coinfreevideo","teamoffer","eventoffer","legendary","giant","mega","super","master","happy","weeklyoffer","noadspecial",
           "packcoin1","packcoin2","packcoin3","packcoin4","packcoin5","packcoin6"]}]})";

std::string PackageLocation::GetPackageName(const std::string& configName) {
  static const std::map<std::string, std::string> names = {{"starter", "Beginner"},
                                                           {"master", "Master"},
                                                           {"super", "Super"},
                                                           {"mega", "Mega"},
                                                           {"giant", "Giant"},
                                                           {"legendary", "Legend"},
                                                           {"happy", "happy"},
                                                           {"coinfree", "FreePack"},
                                                           {"coinfreevideo", "VideoAds"},
                                                           {"eventoffer", "Event Offer"},
                                                           {"packcoin1", "Pack 1"},
                                                           {"packcoin2", "Pack 2"},
                                                           {"packcoin3", "Pack 3"},
                                                           {"packcoin4", "Pack 4"},
                                                           {"packcoin5", "Pack 5"},
                                                           {"packcoin6", "Pack 6"},
                                                           {"noad", "RemoveAds"},
                                                           {"noadspecial", "RemoveAdsOffer"},
                                                           {"teamoffer", "TeamOffer"},
                                                           {"weeklyoffer", "WeeklyOffer"}};
  const auto found = names.find(configName);
  return found == names.end() ? "" : found->second;
}

// ---------------------------------------------------------------- where they come from

namespace {

// Without a FirebaseManager the text is empty, which ReadNew treats as no news.
std::string Remote(const char* key) { return FirebaseService::FirebaseManager::HasInstance() ? FirebaseRemoteConfigMgr::GetStringValue(key) : ""; }

// The parsed text if it is a new one.
template <class T>
Shared<T> ReadNew(const std::string& text, std::string& last) {
  // Null means that there is nothing to take over, not that the configuration was cleared, so
  // callers keep what they have.
  if (text.empty() || text == last) return nullptr;
  // Remembered before it is parsed, so a broken text is reported once and not again at each fetch.
  last = text;
  const auto record = New<T>();
  if (FromJson(text, *record)) return record;
  Log::Warning("A configuration of the shop is no JSON object");
  return nullptr;
}

// The contents stand with the products, so that a designer sees what costs what. A resource of its own goes before them.
Shared<ProductValueList> BuiltIn() {
  const auto values = New<ProductValueList>();
  // This resource replaces the catalogue as a whole; the two are not merged.
  if (const auto text = Assets::ReadFile("InAppPurchaseRemoteConfig/DefaultIAPValue", {".json"}); text && FromJson(*text, *values)) return values;
  const Value catalogue = Json::Parse(Assets::ReadFile("IAPProductCatalog", {".json"}).value_or(""));
  for (const char* part : {"products", "free"}) {
    for (const Value& row : catalogue[part].Get<ValueList>()) {
      ProductValue value{.ProductId = row["id"].Text()};
      for (const Value& reward : row["rewards"].Get<ValueList>()) value.RewardList.Rewards.push_back(reward.Text());
      // A row without rewards makes no entry, so a lookup finds nothing for it rather than an
      // empty list.
      if (!value.RewardList.Rewards.empty()) values->ProductValues.push_back(std::move(value));
    }
  }
  return values;
}

}   // namespace

void InAppPurchaseRemoteConfigManager::FetchConfig() {
  InitPackageLocation();
  InitProductValues();
}

void InAppPurchaseRemoteConfigManager::InitPackageLocation() {
  const std::string text = Remote("BundleLocation");
  Log::Info("BundleLocation: " + text);
  if (const auto news = ReadNew<InAppPurchaseConfig::PackageLocation>(text, RawConfigBundleLocation)) PackageLocation = news;
  // The built-in lists are only for the case that nothing was loaded before. A broken text that
  // arrives later leaves the earlier remote lists in force.
  if (*PackageLocation) return;
  Log::Info("Bundle location load default value");
  const auto builtIn = New<InAppPurchaseConfig::PackageLocation>();
  if (FromJson(Audience::DefaultValue, *builtIn)) PackageLocation = builtIn;
}

void InAppPurchaseRemoteConfigManager::InitProductValues() {
  if (const auto news = ReadNew<InAppPurchaseConfig::ProductValueList>(Remote("NewInAppPurchaseValues"), RawConfig)) {
    // The check parses the rewards on its way, so a list that is accepted has them ready. A
    // rejected text stays in RawConfig and isn't looked at again until a different one comes.
    if (news->IsValid()) {
      ProductValueList = news;
      Log::Info("NewInAppPurchaseValues load remote config success");
    } else {   // a paid package must not give nothing, or take coins: the earlier list stays
      Log::Warning("Invalid config NewInAppPurchaseValues Json String");
    }
  }
  // Loaded once, even when the remote list was accepted, because it answers for the products that
  // the remote list lacks.
  if (*DefaultProductValueList) return;
  DefaultProductValueList = BuiltIn();
  Log::Info("NewInAppPurchaseValues load default config success");
}

// Someone who bought nothing is a NonPurchaser, someone who bought "Beginner" a StarterPurchaser,
// and any other buyer a Purchaser. While there is no shop, "Beginner" can't be checked and a buyer
// counts as Purchaser. The result is a copy, so it outlives the lists it was found in, and it is
// null when they have no entry for the type.
static Shared<Audience> AudienceIn(const PackageLocation& lists) {
  AudienceType type = AudienceType::NonPurchaser;
  if (PurchasedSpendHistory::DidBuyAnyThing()) {
    const auto shop = VormelLibs::IAPManager::I();
    const bool didBuyStarter = shop && PurchasedSpendHistory::DidBuy(shop->GetProductKeyById("Beginner"));
    Log::Info(didBuyStarter ? "Did buy Beginer" : "Didn't buy Beginer");
    type = didBuyStarter ? AudienceType::StarterPurchaser : AudienceType::Purchaser;
  }
  for (const Audience& audience : lists.Audiences)
    if (audience.AudienceType == ToText(type)) return New<Audience>(audience);
  return nullptr;
}

Shared<Audience> InAppPurchaseRemoteConfigManager::GetAudience() {
  // Lets callers ask before FetchConfig has run. The line after it relies on
  // Audience::DefaultValue being readable, since that is what fills the gap when there is no
  // remote text.
  if (!*PackageLocation) InitPackageLocation();
  return AudienceIn(*PackageLocation.Get());
}

Shared<Audience> InAppPurchaseRemoteConfigManager::GetBuiltInAudience() {
  // Parsed into a local object, so the shared PackageLocation stays untouched.
  InAppPurchaseConfig::PackageLocation builtIn;
  return FromJson(Audience::DefaultValue, builtIn) ? AudienceIn(builtIn) : nullptr;
}

const RewardList* InAppPurchaseRemoteConfigManager::GetRewardListByKey(const std::string& productId) {
  if (!*DefaultProductValueList) InitProductValues();
  // The choice is made per product: if the remote list has only "a", then "a" comes from there and
  // "b" from the built-in list. The pointer leads into the list where it was found, so don't keep
  // it across a fetch, which may replace the remote one.
  for (const auto& values : {ProductValueList.Get(), DefaultProductValueList.Get()})
    if (const ProductValue* value = values ? values->GetProductValue(productId) : nullptr) return &value->RewardList;
  return nullptr;
}
const RewardList* InAppPurchaseRemoteConfigManager::GetRewardList(const std::string& productId) {
  const RewardList* list = GetRewardListByKey(productId);
  // An entry with no rewards counts as none here; the built-in list isn't asked in its place.
  return list && !list->Rewards.empty() ? list : nullptr;
}

// ---------------------------------------------------------------- what they mean

const std::vector<RewardData>* InAppPurchaseValueManager::GetRewardData2(const std::string& productId) {
  const RewardList* list = InAppPurchaseRemoteConfigManager::GetRewardList(productId);
  // Also none when there are texts but not one of them could be parsed.
  return list && !list->Parsed().empty() ? &list->Parsed() : nullptr;
}

void InAppPurchaseValueManager::SetTextValues(const std::string& productId, const std::vector<Ref<Quinberry::Screen::Shop::BaseItem>>& items) {
  const std::vector<RewardData>* rewards = GetRewardData2(productId);
  if (!rewards) return;
  for (const auto& item : items) {
    if (!item) continue;
    const auto fits = [&](const RewardData& reward) { return reward.RewardName == item->GetRewardType(); };
    // Each item takes the first reward of its type. An item without a match keeps what it shows.
    if (const auto found = std::find_if(rewards->begin(), rewards->end(), fits); found != rewards->end()) item->UpdateUI(*found);
  }
}

List<DailyReward::RewardData> InAppPurchaseValueManager::GetRewardData(const std::string& productId) {
  const std::vector<RewardData>* configured = GetRewardData2(productId);
  // The null list tells the caller that nothing is configured for this product.
  if (!configured) return nullptr;
  // One configured reward stands for a whole group, and each booster in it gets the full quantity:
  // "Booster,2" grants 2 each of four boosters, 8 in all.
  static const std::map<RewardType, std::vector<BoosterType>> boosters = {
      {RewardType::Booster, {BoosterType::Hint, BoosterType::Freeze, BoosterType::Undo, BoosterType::Shuffle}},
      {RewardType::PreBooster, {BoosterType::Magnet, BoosterType::ExtraTime, BoosterType::ExtraBox}}};
  const auto types = DailyReward::RewardTypeManager::OfGame();
  List<DailyReward::RewardData> rewards;
  // "Coin,500" adds 500 of "C", whatever its TimeConfig. "PreBooster,15,true" adds three rewards
  // of 15, each under the booster's currency text with "Time" appended. A type that is neither
  // Coin nor in the table adds nothing.
  for (const RewardData& reward : *configured) {
    if (reward.RewardName == RewardType::Coin) rewards.Add({types->GetRewardType("C"), reward.Quantity});
    if (const auto found = boosters.find(reward.RewardName); found != boosters.end())
      for (const BoosterType booster : found->second)
        rewards.Add({types->GetRewardType(BoosterTypeExtensions::GetCurrencyString(booster) + (reward.TimeConfig ? "Time" : "")), reward.Quantity});
  }
  return rewards;
}

}   // namespace InAppPurchaseConfig
