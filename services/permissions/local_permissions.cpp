#include "engine/device/files.h"
#include "services/permissions/permissions.h"

namespace {

constexpr const char* kPermissionsFile = "permissions.json";

// A player who allows whatever is asked. permissions.json in the data folder holds the answers, "tracking" as a number.
class LocalPermissions : public Permissions {
  static ValueMap Answers() { return Json::Parse(Files::Read(kPermissionsFile).value_or("")).Get<ValueMap>(); }

  bool IsGranted(const std::string& permission) override { return Answers().Get(permission).Get<bool>(); }
  Task<bool> Request(const std::string& permission) override {
    return Answer<bool>(
        "Permissions.Request", {{"permission", permission}},
        [permission] {
          const ValueMap answers = Answers();
          if (!answers.Has(permission)) answers.Set(permission, true);
          if (!Files::Write(kPermissionsFile, Json::Write(answers))) throw std::runtime_error("the answer can't be kept");
          return answers.Get(permission).Get<bool>();
        },
        Services::Needs::Nothing);
  }
  TrackingAuthorization TrackingStatus() override { return static_cast<TrackingAuthorization>(Answers().Get("tracking").Number()); }
};
SERVICE(Permissions, LocalPermissions, "local")

}   // namespace
