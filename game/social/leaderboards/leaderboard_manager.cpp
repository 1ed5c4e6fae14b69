/*
 * Fetches leaderboard data and reports each answer to a listener signal and to the caller's
 * callback. Board documents and history queries look in Caching first and save what succeeds;
 * questions about current ranks go to cloud functions through Ask. The parameters travel with the
 * answer and also build the cache key, so whatever changes a query has to be in them. Pushes stand
 * apart: they raise no signal and tell only their callback whether it worked.
 */
#include "game/social/leaderboards/leaderboard_manager.h"

#include "game/online/social_settings.h"
#include "game/online/user_manager.h"

DESCRIBE(LeaderboardManager, FIELDS(Caching))

using Method = FirestoreQueryMethod;

namespace {

// An empty error means success, so a failure always needs a text. Listeners hear it before the
// caller does.
void Tell(Static<LeaderboardListener::Answer>& heard, const LeaderboardManager::Callback& callback, const std::string& error,
          const ValueMap& parameters, const Value& result) {
  heard->Raise(!error.empty(), error, parameters, result);
  if (callback) callback(!error.empty(), error, parameters, result);
}

// The steps that a caller adds, as the key of the answer names them.
void AddTo(const ValueMap& parameters, const FirestoreQueryParameters& steps, const Document& startAfter) {
  // Through parameters these become part of the cache key: the page after a document with id "a"
  // has another key than the first page.
  for (const auto& [method, value] : steps) parameters.Set(method, value);
  if (startAfter) parameters.Set(Method::START_AFTER, startAfter.id);
}
void AddPage(FirestoreQueryParameters& steps, int limit, const Document& startAfter) {
  if (startAfter) steps.push_back({Method::START_AFTER, startAfter});
  // A limit of 0 or less adds no step, so nothing bounds the query here.
  if (limit > 0) steps.push_back({Method::LIMIT, limit});
}

}   // namespace

// ---------------------------------------------------------------- documents

void LeaderboardManager::GetInfo(const std::string& leaderboardId, const Callback& callback) {
  const ValueMap parameters{{"leaderboardId", leaderboardId}};
  const std::string key = CachingManager::GetCachingKey(CachingKey::LEADERBOARD_GET_INFO, parameters);
  static constexpr auto tell = [](const std::string& error, const ValueMap& asked, const Value& result, const Callback& to) {
    Tell(LeaderboardListener::OnGetInfo, to, error, asked, result);
  };
  if (Caching->InCaching(key)) return tell("", parameters, Caching->Data.At(key).Data, callback);
  const auto answer = [=, this](const FirestoreQueryResult& result) {
    // A failure is told but not saved, so the next call asks again.
    if (!result.DocSnapshot) return tell(ErrorMessage::LEADERBOARD_LOAD_FAILED, parameters, nullptr, callback);
    tell("", parameters, result.DocSnapshot, callback);
    Caching->Save(key, result.DocSnapshot);
  };
  const auto documents = FirestoreManager::I();
  // Without a document manager the empty result takes the failure path at once.
  documents ? documents->GetData(Collection::LEADERBOARD, leaderboardId, Action<FirestoreQueryResult>(answer).With(this)) : answer({});
}

// Serves both history queries, which differ in prefix, failure text, collection and signal. The
// answer holds heard by reference and failure as a bare pointer, so both must outlive the request.
void LeaderboardManager::Load(const char* prefix, const char* failure, const std::string& collection, FirestoreQueryParameters steps,
                              const ValueMap& parameters, Static<Answer>& heard, const Callback& callback) {
  const std::string key = CachingManager::GetCachingKey(prefix, parameters);
  if (Caching->InCaching(key)) return Tell(heard, callback, "", parameters, Caching->Data.At(key).Data);
  const auto answer = [=, this, &heard](const FirestoreQueryResult& result) {
    if (!result.Success) return Tell(heard, callback, failure, parameters, nullptr);
    Tell(heard, callback, "", parameters, result.Query);
    Caching->Save(key, result.Query);
  };
  const auto documents = FirestoreManager::I();
  documents ? documents->QueryData(collection, steps, Action<FirestoreQueryResult>(answer).With(this)) : answer({});
}

void LeaderboardManager::LoadHistory(const std::string& leaderboardId, int limit, const FirestoreQueryParameters& queryParameters,
                                     const Document& startAfter, const Callback& callback) {
  const ValueMap parameters{{"leaderboardId", leaderboardId}, {"limit", limit}};
  AddTo(parameters, queryParameters, startAfter);
  // The board is the first filter, then come the caller's steps and last the page, since Firestore
  // wants an ordering stated before the cursor that starts in it.
  FirestoreQueryParameters steps{{Method::EQUAL, ValueList{"leaderboardId", leaderboardId}}};
  steps.insert(steps.end(), queryParameters.begin(), queryParameters.end());
  AddPage(steps, limit, startAfter);
  Load(CachingKey::LEADERBOARD_LOAD_HISTORY, ErrorMessage::LEADERBOARD_LOAD_HISTORY_FAILED, Collection::LEADERBOARD_HISTORY, std::move(steps),
       parameters, LeaderboardListener::Seasonal::OnLoadHistory, callback);
}

void LeaderboardManager::LoadHistoryRanks(const std::string& leaderboardHistoryId, int limit, const FirestoreQueryParameters& queryParameters,
                                          const Document& startAfter, const Callback& callback) {
  const ValueMap parameters{{"leaderboardHistoryId", leaderboardHistoryId}, {"limit", limit}};
  AddTo(parameters, queryParameters, startAfter);
  FirestoreQueryParameters steps = queryParameters;
  AddPage(steps, limit, startAfter);
  // The path picks the history entry, so no filter by id is needed: for the id "s1" it ends in
  // "/s1/TopItems".
  Load(CachingKey::LEADERBOARD_LOAD_HISTORY_RANKS, ErrorMessage::LEADERBOARD_LOAD_HISTORY_RANKS_FAILED,
       std::string(Collection::LEADERBOARD_HISTORY) + "/" + leaderboardHistoryId + "/TopItems", std::move(steps), parameters,
       LeaderboardListener::Seasonal::OnLoadHistoryRanks, callback);
}

// ---------------------------------------------------------------- functions

void LeaderboardManager::PushToLeaderboard(const std::string& leaderboardId, int value, const ValueMap& customFields, const std::string& filterValue,
                                           const Action<bool>& callback) {
  // Copied so that the caller's map stays as it was. The board and the value are set afterwards
  // and win over custom fields of the same name.
  const ValueMap parameters = customFields ? customFields.Copy() : ValueMap();
  parameters.Set("leaderboardId", leaderboardId);
  parameters.Set("value", value);
  if (!filterValue.empty()) parameters.Set("filterValue", filterValue);
  const auto functions = CloudFunctionManager::I();
  if (!functions) return callback ? callback(false) : void();
  functions->Call(CloudFunction::PUSH_LEADERBOARD, parameters, nullptr, [callback](const CloudFunctionCallback& answer) {
    if (callback) callback(answer.Success);
  });
}

void LeaderboardManager::Ask(const char* function, const ValueMap& parameters, Static<Answer>& heard, const Callback& callback) {
  const auto answer = [=, &heard](const CloudFunctionCallback& result) {
    // A failure without a text gets the general one, because Tell would take an empty error for
    // success.
    Tell(heard, callback,
         result.Success             ? ""
         : result.Exception.empty() ? ErrorMessage::FUNCTION_ERROR
                                    : result.Exception,
         parameters, result.Result);
  };
  const auto functions = CloudFunctionManager::I();
  // Without a function manager the same path is taken with a failure made here, so listeners and
  // caller still hear of it.
  functions ? functions->Call(function, parameters, Caching, answer) : answer({.Exception = ErrorMessage::FIREBASE_ERROR});
}

void LeaderboardManager::GetRank(const std::string& leaderboardId, const std::string& uid, bool filtered, const Callback& callback) {
  const ValueMap parameters{{"leaderboardId", leaderboardId}, {"filtered", filtered}};
  // An empty uid is left out altogether instead of being sent as an empty text.
  if (!uid.empty()) parameters.Set("uid", uid);
  Ask(CloudFunction::GET_RANK, parameters, LeaderboardListener::OnGetCurrentRank, callback);
}

void LeaderboardManager::GetAroundRanks(const std::string& leaderboardId, int count, const std::string& uid, bool filtered,
                                        const Callback& callback) {
  const ValueMap parameters{{"leaderboardId", leaderboardId}, {"count", count}, {"filtered", filtered}};
  if (!uid.empty()) parameters.Set("uid", uid);
  Ask(CloudFunction::GET_AROUND_PLAYERS, parameters, LeaderboardListener::OnGetAroundRanks, callback);
}

void LeaderboardManager::GetTopRanks(const std::string& leaderboardId, const std::string& filter, const Callback& callback) {
  // Without a filter the key filterValue is still sent, with a null value.
  const Value filterBy = filter.empty() ? Value() : Value(filter);
  // Only the callback gets the ranks together with their board and filter; listeners of
  // OnGetTopRanks hear the bare result. This happens on failure too, so the caller has to look at
  // isFaulted and not at whether there is a result.
  const Callback wrapped([=](bool isFaulted, const std::string& error, const ValueMap& parameters, const Value& result) {
    if (callback) callback(isFaulted, error, parameters, ValueMap{{"leaderboardId", leaderboardId}, {"filterBy", filterBy}, {"topRanks", result}});
  });
  Ask(CloudFunction::GET_TOP_RANKS, {{"leaderboardId", leaderboardId}, {"filterValue", filterBy}}, LeaderboardListener::OnGetTopRanks, wrapped);
}
