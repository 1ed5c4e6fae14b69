/*
 * Plays the bidder without asking anybody: Initialize and RequestAd leave a trace through
 * Services, the settings are ignored, and a bid is made up from the request itself.
 */
#include "services/amazon_publisher/amazon_publisher_services.h"

namespace {

class LocalAmazonPublisherServices : public AmazonPublisherServices {
  void Initialize(const std::string&) override { Services::Record("AmazonPublisher.Initialize", {}); }
  void UseGeoLocation(bool) override {}
  bool IsLocationEnabled() const override { return false; }
  void SetMRAIDPolicy(const std::string&) override {}
  void SetAdNetworkInfo(const std::string&) override {}
  void SetMRAIDSupportedVersions(const std::vector<std::string>&) override {}
  Task<Bid> RequestAd(AmazonSlotKind kind, const std::string& slotId, int width, int height) override {
    return Answer<Bid>("AmazonPublisher.RequestAd", {{"kind", ToText(kind)}, {"slot", slotId}, {"width", width}, {"height", height}}, [=] {
      // For a Banner with slot "abc" the data is {"Banner": {"uuid": "abc", "bid": "made-up"}},
      // for the network "APS".
      return Bid{"APS", {{ToText(kind), ValueMap{{"uuid", slotId}, {"bid", "made-up"}}}}};
    });
  }
};
SERVICE(AmazonPublisherServices, LocalAmazonPublisherServices, "local")

}   // namespace
