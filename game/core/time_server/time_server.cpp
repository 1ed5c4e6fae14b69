/*
 * Reads the three site addresses from the settings and makes a server object for each. The time
 * comes from the date header of a site's answer, turned into local time.
 */
#include "game/core/time_server/time_server.h"

#include "engine/scene/assets.h"

struct TimeServerSettings {
  std::vector<std::string> urls;
  RECORD(TimeServerSettings)
};
DESCRIBE(TimeServerSettings, FIELDS(urls))

namespace TimeServer {

DateTime TimeServer::GetTime(const HttpAnswer& request) const {
  const auto date = DateTime::ParseHttp(request.Header("date"));
  return date ? date->ToLocal() : DateTime::kMin;
}

std::vector<Shared<TimeServer>> AllServers() {
  std::vector<std::string> urls;
  if (const auto settings = Assets::Load<TimeServerSettings>("settings/time_servers")) urls = settings->urls;
  if (urls.size() != 3) Log::Error("assets/settings/time_servers.xml must name three web sites");
  // Keeps the indexes below valid after the error: missing addresses become empty strings, surplus
  // ones are cut off.
  urls.resize(3);
  return {New<GoogleServer>(urls[0]), New<MicrosoftServer>(urls[1]), New<AmazonServer>(urls[2])};
}

}   // namespace TimeServer
