#pragma once

#include "game/online/backend/cloud_function_manager.h"
#include "game/online/backend/firestore_manager.h"

// What everybody hears who doesn't pass a callback of his own: whether it failed, why, what was asked for, and the answer.
struct LeaderboardListener {
  using Answer = Signal<bool, std::string, ValueMap, Value>;
  inline static Static<Answer> OnGetInfo, OnGetTopRanks, OnGetCurrentRank, OnGetAroundRanks;
  struct Seasonal {
    inline static Static<Answer> OnLoadHistory, OnLoadHistoryRanks;
  };
};

// The way to the leaderboards in the cloud. Ranks come from there, and nothing is ranked here. Answers are kept for a minute; one that
// is kept comes inside the call.
class LeaderboardManager : public Component {
  COMPONENT(LeaderboardManager, Component)

 public:
  using Callback = Action<bool, std::string, ValueMap, Value>;   // may be absent

  inline static Static<Ref<LeaderboardManager>> instance;
  Shared<CachingManager> Caching = New<CachingManager>();

  void GetInfo(const std::string& leaderboardId, const Callback& callback = nullptr);   // its Document
  // Whoever pushes is who is signed in. Neither "leaderboardId" nor "value" may stand among his own fields.
  void PushToLeaderboard(const std::string& leaderboardId, int value, const ValueMap& customFields = nullptr, const std::string& filterValue = "",
                         const Action<bool>& callback = nullptr);
  // "" is the player. Filtered, only those count who have the same "filterValue".
  void GetRank(const std::string& leaderboardId, const std::string& uid = "", bool filtered = false, const Callback& callback = nullptr);
  void GetAroundRanks(const std::string& leaderboardId, int count, const std::string& uid = "", bool filtered = false,
                      const Callback& callback = nullptr);
  void GetTopRanks(const std::string& leaderboardId, const std::string& filter = "", const Callback& callback = nullptr);
  // Both answer a List<Document>. A limit of 0 is none.
  void LoadHistory(const std::string& leaderboardId, int limit, const FirestoreQueryParameters& queryParameters, const Document& startAfter = {},
                   const Callback& callback = nullptr);
  void LoadHistoryRanks(const std::string& leaderboardHistoryId, int limit, const FirestoreQueryParameters& queryParameters,
                        const Document& startAfter = {}, const Callback& callback = nullptr);

 protected:
  void OnCreate() override { instance = this; }

 private:
  using Answer = LeaderboardListener::Answer;
  void Ask(const char* function, const ValueMap& parameters, Static<Answer>& heard, const Callback& callback);
  void Load(const char* key, const char* failure, const std::string& collection, FirestoreQueryParameters steps, const ValueMap& parameters,
            Static<Answer>& heard, const Callback& callback);
};
