#pragma once

#include "game/core/singletons.h"

// Answers that are worth keeping for a while.
struct CachingManager {
  bool IsCaching = true;
  int CachingTime = 60;   // seconds for which an entry stays fresh
  RECORD(CachingManager)

  struct CachingInfo {
    int64_t Time = 0;   // Unix seconds
    Value Data;
  };
  Map<std::string, CachingInfo> Data = nullptr;   // none until something is saved

  // Made of the values in their order: callers give them always in the same one.
  static std::string GetCachingKey(const std::string& prefix, const ValueMap& parameters = nullptr);
  bool InCaching(const std::string& key) const;
  void Save(const std::string& key, const Value& data);
  void Clear(const std::string& prefix = "");   // the entries whose keys begin so; without a prefix all
};

struct CachingKey {
  static constexpr const char *LEADERBOARD_GET_INFO = "LEADERBOARD_GET_INFO", *LEADERBOARD_LOAD_HISTORY = "LEADERBOARD_LOAD_HISTORY",
                              *LEADERBOARD_LOAD_HISTORY_RANKS = "LEADERBOARD_LOAD_HISTORY_RANKS", *GUILD_GET_INFO = "GUILD_GET_INFO",
                              *GUILD_LOAD_INFO = "GUILD_LOAD_INFO", *GUILD_LOAD_LIST = "GUILD_LOAD_LIST", *GUILD_LOAD_MEMBERS = "GUILD_LOAD_MEMBERS",
                              *GUILD_LOAD_APPLICATIONS = "GUILD_LOAD_APPLICATIONS", *GUILD_LOAD_INVITATIONS = "GUILD_LOAD_INVITATIONS",
                              *MAIL_FETCH = "MAIL_FETCH", *MAIL_COUNT = "MAIL_COUNT", *MAIL_COUNT_WITH_PARAMS = "MAIL_COUNT_WITH_PARAMS";
};

struct CloudFunction {
  static constexpr const char *DELETE_ACCOUNT = "deleteAccount", *CHECK_USER_PROVIDER = "checkUserProvider",
                              *PUSH_LEADERBOARD = "pushLeaderboardData", *GET_RANK = "getRank", *GET_AROUND_PLAYERS = "getAroundPlayers",
                              *GET_TOP_RANKS = "getTopRanks", *CREATE_GUILD = "createGuild", *SEND_GUILD_APPLICATION = "sendGuildApplication",
                              *REPLY_GUILD_APPLICATION = "replyGuildApplication", *SEND_GUILD_INVITATION = "sendGuildInvitation",
                              *REPLY_GUILD_INVITATION = "replyGuildInvitation", *UPDATE_GUILD_MEMBER_ROLE = "updateGuildMemberRole",
                              *UPDATE_GUILD_MEMBER_INFO = "updateGuildMemberInfo", *UPDATE_GUILD_INFO = "updateGuildInfo",
                              *UPDATE_GUILD_SHARED_DATA = "updateGuildSharedData", *KICK_GUILD_MEMBER = "kickGuildMember",
                              *LEAVE_GUILD = "leaveGuild";
};

struct CloudFunctionCallback {
  bool Success = false;
  std::string Exception;   // why it failed
  Value Result;
};

// Calls functions of the backend. The same call again within a second is refused, unless the cache answers it.
class CloudFunctionManager : public SceneSingleton<CloudFunctionManager> {
  COMPONENT(CloudFunctionManager, Component)

 public:
  static constexpr double LIMIT_DELAY_TIME = 1;

  void Call(const std::string& function, const ValueMap& parameters, Shared<CachingManager> cache, Action<CloudFunctionCallback> callback);

 private:
  std::map<std::string, double> callingFunctions;   // when each began
};
