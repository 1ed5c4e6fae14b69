/*
 * Imitates attribution on the desktop. InitSdk keeps the receiver, and StartSdk reads the
 * conversion file and passes its text, or the error, to that receiver, so InitSdk has to come
 * first. The remaining calls mostly record or log what they are given; the receiver's two app-open
 * callbacks aren't used here.
 */
#include "engine/scene/assets.h"
#include "services/appsflyer/appsflyer_sdk.h"

namespace {

// Answers with assets/settings/appsflyer_conversion.json: a player whom no campaign brought, unless that file says otherwise.
class LocalAppsFlyerSdk : public AppsFlyerSdk {
  void SetHost(const std::string& prefix, const std::string& name) override {
    Services::Record("AppsFlyer.SetHost", {{"prefix", prefix}, {"name", name}});
  }
  void InitSdk(const std::string&, const std::string& appId, Ref<AppsFlyerConversionReceiver> next) override {
    Services::Record("AppsFlyer.InitSdk", {{"appId", appId}});
    receiver = next;
  }
  void StartSdk() override {
    const auto answer = Answer<std::string>("AppsFlyer.StartSdk", {}, [] {
      const auto text = Assets::ReadFile("settings/appsflyer_conversion", {".json"});
      // Throwing makes the task fail, which is how a missing file reaches onConversionDataFail
      // below.
      if (!text) throw std::runtime_error("no conversion data");
      return std::string(Trim(*text));
    });
    // The receiver is captured as it is now, so a later InitSdk doesn't redirect an answer that is
    // under way. Without a receiver the answer is dropped.
    answer.Then([to = receiver](const Task<std::string>& task) {
      if (!to) return;
      if (task.Succeeded())
        to->onConversionDataSuccess(task.Result());
      else
        to->onConversionDataFail(task.Error());
    });
  }
  std::string GetAppsFlyerId() override { return "local-" + Device::Id(); }
  void SendEvent(const std::string& name, const Map<std::string, std::string>& values) override {
    ValueMap recorded;
    for (const auto& [key, value] : values) recorded.Set(key, value);
    Services::Record("AppsFlyer.SendEvent " + name, recorded);
  }
  void LogAdRevenue(const AppsFlyerAdRevenue& revenue, const Map<std::string, std::string>& extra) override {
    ValueMap recorded{{"monetizationNetwork", revenue.monetizationNetwork},
                      {"mediationNetwork", ToText(revenue.mediationNetwork)},
                      {"currency", revenue.currencyIso4217Code},
                      {"revenue", revenue.eventRevenue}};
    // The extra values share one map with the four fields above, so their keys should differ from
    // those.
    for (const auto& [key, value] : extra) recorded.Set(key, value);
    Services::Record("AppsFlyer.LogAdRevenue", recorded);
  }
  void UpdateServerUninstallToken(const std::string& token) override {
    // Records whether there was a token, not the token itself.
    Services::Record("AppsFlyer.UpdateServerUninstallToken", {{"given", !token.empty()}});
  }
  // The nullptr is the fallback for text that holds no object.
  ValueMap CallbackStringToDictionary(const std::string& text) override { return Json::Parse(text).Get<ValueMap>(nullptr); }
  void AFLog(const std::string& label, const std::string& text) override { Log::Info("AppsFlyer " + label + ": " + text); }

  Ref<AppsFlyerConversionReceiver> receiver;
};
SERVICE(AppsFlyerSdk, LocalAppsFlyerSdk, "local")

}   // namespace
