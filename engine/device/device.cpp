/*
 * Keeps one record of device facts, loaded from the settings at the first call and then handed out
 * by reference so that changes last, along with a stored device id and a network flag that callers
 * set.
 */
#include "engine/device/device.h"

#include "engine/base/codec.h"
#include "engine/device/files.h"
#include "engine/scene/assets.h"

DESCRIBE(DeviceFacts, FIELDS(platform, system, model, language, region, appVersion, appId, productName))

namespace {
Static<Shared<DeviceFacts>> facts{};
Static<bool> connected{true};
constexpr const char* kIdFile = "device-id";
}   // namespace

DeviceFacts& Device::Facts() {
  if (!*facts) {
    const auto settings = Assets::Load<DeviceFacts>("settings/device");
    facts = New<DeviceFacts>(settings ? *settings : DeviceFacts());
  }
  return **facts;
}

std::string Device::Id() {
  // 16 random bytes make 32 hex digits; a stored id of another length is replaced.
  if (const auto stored = Files::Read(kIdFile); stored && stored->size() == 32) return *stored;
  const std::string fresh = ToHex(RandomBytes(16));
  if (!Files::Write(kIdFile, fresh)) Log::Error("the device id can't be stored: it will differ at the next start");
  return fresh;
}

bool Device::IsConnected() { return connected; }
void Device::SetConnected(bool on) { connected = on; }
