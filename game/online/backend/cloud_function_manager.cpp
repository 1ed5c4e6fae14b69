/*
 * Calls backend functions by name and hands the caller either a result or an error text. Call
 * works in a fixed order: Firebase must be ready, then a cached answer is tried, then the limit on
 * repeated calls, and last the request, whose result goes into the cache. Cache and limit share
 * one key, so what counts as the same call is the same for both.
 */
#include "game/online/backend/cloud_function_manager.h"

#include "engine/time/time.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/social_settings.h"
#include "services/functions/functions.h"

DESCRIBE(CachingManager, FIELDS(IsCaching, CachingTime))
DESCRIBE(CloudFunctionManager)

using SocialServices::Logger;

// Built from the values alone, in the map's order: function "f" with a=1 and b=2 gives "f#1#2".
std::string CachingManager::GetCachingKey(const std::string& prefix, const ValueMap& parameters) {
  std::string key = prefix;
  if (parameters)
    for (const auto& [name, value] : parameters)
      if (!value.IsNone()) key += "#" + value.Text();
  return key;
}

bool CachingManager::InCaching(const std::string& key) const {
  const CachingInfo* entry = IsCaching && Data ? Data.Find(key) : nullptr;
  // The last second still counts: saved at 100 with a CachingTime of 60, an entry is good up to
  // and including 160.
  return entry && entry->Data && Time::UtcNow().UnixSeconds() <= entry->Time + CachingTime;
}

void CachingManager::Save(const std::string& key, const Value& data) {
  if (!IsCaching) return;
  if (!Data) Data = Map<std::string, CachingInfo>();
  Data.Set(key, {Time::UtcNow().UnixSeconds(), data});
}

void CachingManager::Clear(const std::string& prefix) {
  // An empty prefix drops everything. Otherwise the start of the key decides, so "get" also
  // removes "getTeam#1".
  if (prefix.empty()) return void(Data = Map<std::string, CachingInfo>());
  if (!Data) return;
  for (const std::string& key : Data.Keys())
    if (Trim(key).starts_with(prefix)) Data.Remove(key);
}

void CloudFunctionManager::Call(const std::string& function, const ValueMap& parameters, Shared<CachingManager> cache,
                                Action<CloudFunctionCallback> callback) {
  const auto reply = [callback](CloudFunctionCallback answer) {
    if (callback) callback(std::move(answer));
  };
  if (!SocialServices::FirebaseManager::IsInitialized) {
    Logger::LogError("Please wait to Firebase App initiatlized.");
    return reply({.Exception = ErrorMessage::FIREBASE_ERROR});
  }
  const std::string key = CachingManager::GetCachingKey(function, parameters);
  // Answered before the limit is looked at, so cached answers can be asked for as often as needed.
  if (cache && cache->InCaching(key)) return reply({true, "", cache->Data.At(key).Data});

  const double now = Time::Real();
  // Old entries go first, so emplace fails only for a key that was called less than
  // LIMIT_DELAY_TIME ago. A refused call leaves the old time in place and doesn't lengthen the
  // wait.
  std::erase_if(callingFunctions, [&](const auto& call) { return now - call.second >= LIMIT_DELAY_TIME; });
  if (!callingFunctions.emplace(key, now).second) {
    Logger::LogError(Format("{0}: call too fast (Limit {1}s).", function, LIMIT_DELAY_TIME));
    return reply({.Exception = ErrorMessage::FUNCTION_ERROR});
  }
  Service<Functions>().Call(function, parameters).Then(this, [=](const Task<Value>& task) {
    if (!task.Succeeded()) return reply({.Exception = task.Cancelled() ? "The call was cancelled." : task.Error()});
    // Only successes reach the cache, so a failed call is sent again once the limit allows it.
    if (cache) cache->Save(key, task.Result());
    reply({true, "", task.Result()});
  });
}
