/*
 * Sends the player to support pages on the web. Install must come first, as it sets the site whose
 * pages the other calls open; the configurations passed in are not used.
 */
#include "engine/device/links.h"
#include "services/helpshift/helpshift_sdk.h"

namespace {

// The same pages, in the system's browser.
class LocalHelpshiftSdk : public HelpshiftSdk {
  void Install(const std::string& platformId, const std::string& domain, const ValueMap&) override {
    Services::Record("Helpshift.Install", {{"platformId", platformId}, {"domain", domain}});
    site = "https://" + domain;
  }
  void Login(const ValueMap& userData) override { Services::Record("Helpshift.Login", userData); }
  void ShowFAQs(const ValueMap&) override { Open("Helpshift.ShowFAQs", "/faq"); }
  void ShowConversation(const ValueMap&) override { Open("Helpshift.ShowConversation", "/contact"); }

  void Open(const std::string& call, const std::string& page) {
    Services::Record(call, {});
    if (!site.empty()) Links::Open(site + page);
  }
  std::string site;
};
SERVICE(HelpshiftSdk, LocalHelpshiftSdk, "local")

}   // namespace
