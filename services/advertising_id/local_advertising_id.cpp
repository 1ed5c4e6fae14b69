/*
 * Gives a desktop's answer, which is an exception, so callers must handle GetId failing.
 */
#include "services/advertising_id/advertising_id.h"

namespace {

class LocalAdvertisingId : public AdvertisingId {
  std::string GetId() override { throw std::runtime_error("a desktop has no advertising id"); }
};
SERVICE(AdvertisingId, LocalAdvertisingId, "local")

}   // namespace
