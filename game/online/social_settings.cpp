/*
 * Loads the backend's settings assets and puts them to use: when a login token runs out, what the
 * log writes, and which words get masked in players' text. Logger asks for the settings on each
 * call and stays silent without them. In the filter, Pattern turns the word list into one
 * expression, Matches runs it, and GetWords and ReplaceAll build on those matches.
 */
#include "game/online/social_settings.h"

#include "engine/device/device.h"
#include "engine/time/time.h"

DESCRIBE(SocialServicesScriptable,
         FIELDS(CredentialFilePath, AccessToken, AccessTokenExpiredTime, ProjectId, AllProjects, EnableInfoLog, EnableErrorLog))
DESCRIBE(ProfanityFilter, FIELDS(ReplaceValue, ProfanityWords))

std::string EditorAssets::Path(const std::string& folder, const std::string& name) { return folder.empty() ? name : folder + "/" + name; }
bool EditorAssets::HasSetting(const std::string& folder, const std::string& name) {
  return Assets::FindFile(Path(folder, name), {".xml"}).has_value();
}

Shared<SocialServicesScriptable> SocialServicesScriptable::I() {
  return EditorAssets::LoadSetting<SocialServicesScriptable>("SocialServices", "CoreSetting");
}
// The expiry second itself already counts as expired, and so does the default 0.
bool SocialServicesScriptable::AcessTokenHasExpired() const { return Time::UtcNow().UnixSeconds() >= AccessTokenExpiredTime; }
std::string SocialServicesScriptable::AccessTokenExpiredIn() const {
  // Minutes aren't split into hours: 3725 seconds left give "62m 5s".
  const int64_t left = AccessTokenExpiredTime - Time::UtcNow().UnixSeconds();
  return left <= 0 ? "..." : Format("{0}m {1}s", left / 60, left % 60);
}

namespace SocialServices {

void Logger::Log(const std::string& message) {
  if (const auto setting = SocialServicesScriptable::I(); setting && setting->EnableInfoLog) ::Log::Info(message);
}
// Warnings share the info switch, so with the default settings only errors are written.
void Logger::LogWarning(const std::string& message) {
  if (const auto setting = SocialServicesScriptable::I(); setting && setting->EnableInfoLog) ::Log::Warning(message);
}
void Logger::LogError(const std::string& message) {
  if (const auto setting = SocialServicesScriptable::I(); setting && setting->EnableErrorLog)
    Device::IsConnected() ? ::Log::Error(message) : ::Log::Warning(message);   // without a network nothing is wrong
}

}   // namespace SocialServices

Shared<ProfanityFilter> ProfanityFilter::I() { return EditorAssets::LoadSetting<ProfanityFilter>("SocialServices", "ProfanityFilter"); }

std::string ProfanityFilter::Pattern() const {
  std::string pattern;
  // Each word gets its own boundaries: "bad" and "ugly" give "\bbad\b|\bugly\b", which leaves
  // "badge" alone.
  for (const std::string& word : ProfanityWords) pattern += (pattern.empty() ? "\\b" : "|\\b") + word + "\\b";
  return pattern.empty() ? "*" : pattern;
}

std::vector<Regex::Match> ProfanityFilter::Matches(const std::string& text) const {
  if (ProfanityWords.Empty()) return {};
  static Static<std::map<std::string, Regex>> known;   // a chat asks for each of its lines
  const std::string pattern = Pattern();
  // Keyed by the pattern itself, so a changed word list compiles a new expression instead of using
  // the old one.
  return known->try_emplace(pattern, pattern, LetterCase::Ignored).first->second.FindAll(text);
}

std::vector<std::string> ProfanityFilter::GetWords(const std::string& text) const {
  std::vector<std::string> words;
  for (const auto& match : Matches(text)) words.push_back(match.text);
  return words;
}

std::string ProfanityFilter::ReplaceAll(const std::string& text) const {
  std::string masked;
  size_t at = 0;
  for (const auto& match : Matches(text)) {
    // With "you bad cat" the match starts at 4 and is 3 long: "you " is copied, three masks
    // follow, and at becomes 7 for the tail " cat".
    masked += text.substr(at, match.start - at);
    // Counts code points, not bytes, so a letter of two bytes gets one mask.
    for (size_t i = CodePoints(match.text).size(); i > 0; i--) masked += ReplaceValue;
    at = match.start + match.length;
  }
  return masked + text.substr(at);
}
