#pragma once

#include "services/service.h"
#include "tests/rig/backend.h"
#include "tests/rig/rig.h"

// What the game reports, as the services behind it got it.
class AnalyticsRig : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    WriteAsset("settings/AppsflyerSettings.xml", "<AppsflyerSettings appsflyerDevKey=\"key\"/>");
    WriteAsset("settings/appsflyer_conversion.json", "{\"af_status\":\"Organic\"}");
  }

  void StartBackend() {
    ReportBackendReady();
    Sent();
  }

  // The events since the last call, each with the service it reached: "Firebase level_start".
  std::vector<std::string> Sent() {
    std::vector<std::string> names;
    last.clear();
    for (const Services::Call& call : Services::TakeCalls()) {
      for (const auto& [begin, service] : std::map<std::string, std::string>{
               {"FirebaseAnalytics.LogEvent ", "Firebase "}, {"AppsFlyer.SendEvent ", "AppsFlyer "}, {"Facebook.LogAppEvent ", "Facebook "}}) {
        if (!call.name.starts_with(begin)) continue;
        names.push_back(service + call.name.substr(begin.size()));
        last[names.back()] = call.arguments;
      }
    }
    return names;
  }
  // Of the newest event of that name in the last Sent().
  ValueMap ParametersOf(const std::string& event) { return last.at(event); }

 private:
  std::map<std::string, ValueMap> last;
};

using Events = std::vector<std::string>;
