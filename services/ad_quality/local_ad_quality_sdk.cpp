/*
 * Takes the place of the ad watcher without watching: Initialize ignores its key and settings and
 * yields no value, and ChangeUserId just records the id.
 */
#include "services/ad_quality/ad_quality_sdk.h"

namespace {

class LocalAdQualitySdk : public AdQualitySdk {
  Task<> Initialize(const std::string&, const AdQualityConfig&) override {
    return Answer("AdQuality.Initialize", {}, [] {});
  }
  void ChangeUserId(const std::string& userId) override { Services::Record("AdQuality.ChangeUserId", {{"id", userId}}); }
};
SERVICE(AdQualitySdk, LocalAdQualitySdk, "local")

}   // namespace
