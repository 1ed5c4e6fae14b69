/*
 * Keeps the attribution result in one shared object, made on the first request, and announces each
 * outcome by a signal. The fields are written before the signal is raised, so a listener can read
 * the new state at once. Data without content changes nothing.
 */
#include "game/analytics/appsflyer_conversion_data_handler.h"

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

void AppsflyerConversionDataHandler::SetGetConversionDataFailed() {
  conversionDataSuccess = false;
  resultReported = true;
  OnGetConversionFailed.Raise();
}
