#include "engine/device/http.h"
#include "services/service.h"

// Three made-up web sites that tell the time as real ones do: in the header of any answer.
namespace {

HttpAnswer TellTime(const HttpMessage&) {
  if (const auto script = Services::TakeScript("TimeServers.Get"); script && (script->silent || !script->failure.empty()))
    return {.error = "it does not answer"};
  return {.status = 200, .headers = {{"Date", Services::Now().ToText("ddd, dd MMM yyyy HH:mm:ss 'GMT'")}}};
}

const HttpHost search("search.quinberry.local", &TellTime), software("software.quinberry.local", &TellTime), shop("shop.quinberry.local", &TellTime);

}   // namespace
