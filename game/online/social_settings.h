#pragma once

#include "engine/base/regex.h"
#include "engine/scene/assets.h"

// The backend's settings, its log, and the filter for what players write.

// Settings assets by folder and name.
struct EditorAssets {
  static bool HasSetting(const std::string& folder, const std::string& name);
  template <class T>
  static Shared<T> LoadSetting(const std::string& folder, const std::string& name) {   // none when it is missing
    return Assets::Load<T>(Path(folder, name));
  }
  template <class T>
  static Shared<T> CreateSetting() {   // in memory only
    return New<T>();
  }

 private:
  static std::string Path(const std::string& folder, const std::string& name);
};

// The asset "SocialServices/CoreSetting". Its account fields serve tools and stay empty in what ships.
struct SocialServicesScriptable {
  std::string CredentialFilePath, AccessToken;
  int AccessTokenExpiredTime = 0;   // Unix seconds
  std::string ProjectId;
  List<std::string> AllProjects;
  bool EnableInfoLog = false, EnableErrorLog = true;
  RECORD(SocialServicesScriptable)

  static Shared<SocialServicesScriptable> I();
  bool HasAccessToken() const { return !AccessToken.empty(); }
  bool AcessTokenHasExpired() const;
  std::string AccessTokenExpiredIn() const;   // "2m 5s", "..." when it has expired
  bool HasProject() const { return !ProjectId.empty(); }
};

namespace SocialServices {

// Writes only what the settings switch on, and nothing without them.
struct Logger {
  static bool HasSetting() { return static_cast<bool>(SocialServicesScriptable::I()); }
  static void Log(const std::string& message);
  static void LogWarning(const std::string& message);
  static void LogError(const std::string& message);
  template <class... T>
  static void LogFormat(std::string_view format, const T&... values) {
    Log(Format(format, values...));
  }
};

}   // namespace SocialServices

// The asset "SocialServices/ProfanityFilter".
struct ProfanityFilter {
  std::string ReplaceValue = "*";     // one character
  List<std::string> ProfanityWords;   // each may be a pattern
  RECORD(ProfanityFilter)

  static Shared<ProfanityFilter> I();
  void InitWithDefaultValues() {}
  std::string Pattern() const;
  std::vector<std::string> GetWords(const std::string& text) const;
  bool Contains(const std::string& text) const { return !GetWords(text).empty(); }
  std::string ReplaceAll(const std::string& text) const;   // every match masked, character by character
  std::vector<Regex::Match> Matches(const std::string& text) const;
};

struct ErrorMessage {
  static constexpr const char *FIREBASE_ERROR = "Firebase error.", *FUNCTION_ERROR = "Function error.", *USER_NOT_FOUND = "User not found.",
                              *USER_LOAD_FAILED = "User load failed.", *UNAUTHENTICATED = "Un-authenticated.", *USER_NO_GUILD = "User has no guild.",
                              *SEARCH_GUILD_FAILED = "Search guild failed.", *CREATE_GUILD_FAILED = "Create guild failed.",
                              *LOAD_GUILD_FAILED = "Load guild failed.", *LOAD_GUILD_MEMBERS_FAILED = "Load guild members failed.",
                              *USER_ALREADY_HAS_GUILD = "User has already in a guild.", *LOAD_GUILD_LIST_FAILED = "Load guild list failed.",
                              *LOAD_GUILD_APPLICATION_FAILED = "Load guild application failed.",
                              *LOAD_GUILD_INVITATION_FAILED = "Load guild invitation failed.", *LEADERBOARD_NOT_FOUND = "Leaderboard not found.",
                              *LEADERBOARD_LOAD_FAILED = "Leaderboard load failed.",
                              *LEADERBOARD_LOAD_TOP_RANKS_FAILED = "Leaderboard load top ranks failed.",
                              *LEADERBOARD_LOAD_HISTORY_FAILED = "Leaderboard load history failed.",
                              *LEADERBOARD_LOAD_HISTORY_RANKS_FAILED = "Leaderboard load history ranks failed.",
                              *MAIL_LISTEN_FAILED = "Mailbox listen failed.", *MAIL_STOP_LISTENING_FAILED = "Mailbox stop listening failed.",
                              *MAIL_FETCH_FAILED = "Mailbox fetch failed.", *MAIL_GET_COUNT_FAILED = "Mailbox get mail count failed.",
                              *MAIL_SEND_FAILED = "Mailbox send mail failed.";
};
