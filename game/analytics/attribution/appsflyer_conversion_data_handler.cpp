/*
 * Keeps the attribution result in one shared object and offers it to remote configuration as the
 * campaign part. The setters store the outcome before they raise the signal, so listeners see
 * finished state.
 */
#include "game/analytics/attribution/appsflyer_conversion_data_handler.h"
#include "game/core/remote_config/remote_config_keys.h"

namespace {
using Handler = AppsflyerConversionDataHandler;
// Two questions give three answers: not known yet, known with data, and known without data. After
// a failure the campaign counts as known, and GetCampaign returns no map.
const Registry<RemoteConfigPart>::Entry kCampaign(
    "campaign",
    {.IsCampaignKnown = [] { return Handler::Instance()->ResultReported(); },
     .GetCampaign = [] { return Handler::Instance()->ConversionDataSuccess() ? Handler::Instance()->CachedConversionData() : ValueMap(nullptr); }});
}   // namespace

namespace {
Static<Shared<AppsflyerConversionDataHandler>> conversionDataHandler{};
}

Shared<AppsflyerConversionDataHandler> AppsflyerConversionDataHandler::Instance() {
  if (!*conversionDataHandler) conversionDataHandler = New<AppsflyerConversionDataHandler>();
  return conversionDataHandler;
}

void AppsflyerConversionDataHandler::SetGetConversionDataSuccess(const ValueMap& data) {
  if (!data || data.Empty()) return;
  cachedConversionData = data;
  conversionDataSuccess = resultReported = true;
  OnGetConversionSuccess.Raise();
}

// An earlier map stays in the cache after a failure, so readers must check ConversionDataSuccess
// before they use it.
void AppsflyerConversionDataHandler::SetGetConversionDataFailed() {
  conversionDataSuccess = false;
  resultReported = true;
  OnGetConversionFailed.Raise();
}
