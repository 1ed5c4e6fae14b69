/*
 * Answers requests from a file of kept answers and asks the player only about tracking, with a
 * sheet, when someone attends. Any other permission is granted at its first request and kept. A
 * new answer is written before the request succeeds, so a status read afterwards agrees with it.
 */
#include "engine/device/files.h"
#include "services/permissions/permissions.h"
#include "services/screens/system_sheet.h"

// The system's own question. Both answers are alike.
class TrackingSheet : public Component {
  COMPONENT(TrackingSheet, Component)

 public:
  void OnAllowClicked() { Answer(TrackingAuthorization::AUTHORIZED); }
  void OnRefuseClicked() { Answer(TrackingAuthorization::DENIED); }
  Action<TrackingAuthorization> onAnswered;

 private:
  void Answer(TrackingAuthorization status) {
    // onAnswered must have been set before a button is clicked; RequestTracking does so as it
    // opens the sheet.
    LetSheetGo(GetNode());
    onAnswered(status);
  }
};
DESCRIBE(TrackingSheet, OPERATIONS(OnAllowClicked, OnRefuseClicked))

namespace {

constexpr const char* kPermissionsFile = "permissions.json";

// A player who allows whatever is asked. permissions.json in the data folder holds the answers, "tracking" as a number.
class LocalPermissions : public Permissions {
  // Read anew for each question, so a change to the file counts at once.
  static ValueMap Answers() { return Json::Parse(Files::Read(kPermissionsFile).value_or("")).Get<ValueMap>(); }

  bool IsGranted(const std::string& permission) override { return Answers().Get(permission).Get<bool>(); }
  static void Keep(const std::string& permission, const Value& answer) {
    const ValueMap answers = Answers();
    answers.Set(permission, answer);
    if (!Files::Write(kPermissionsFile, Json::Write(answers))) throw std::runtime_error("the answer can't be kept");
  }
  Task<bool> RequestTracking() {
    const TaskSource<bool> source;
    const Action<TrackingAuthorization> answer = [source](TrackingAuthorization status) {
      Keep(kTracking, static_cast<int>(status));
      source.Succeed(status == TrackingAuthorization::AUTHORIZED);
    };
    Services::Record("Permissions.Request", {{"permission", kTracking}});
    Services::Later(0, [=, this] {
      // A kept answer settles the request without a second question, so a refusal stays one.
      if (TrackingStatus() != TrackingAuthorization::NOT_DETERMINED) return source.Succeed(TrackingStatus() == TrackingAuthorization::AUTHORIZED);
      // With nobody there to tap the sheet, the task would never end.
      if (!Services::IsAttended()) return answer(TrackingAuthorization::AUTHORIZED);
      OpenOverGame("System/TrackingPermission")->Get<TrackingSheet>()->onAnswered = answer;
    });
    return source.GetTask();
  }
  Task<bool> Request(const std::string& permission) override {
    if (permission == kTracking) return RequestTracking();
    return Answer<bool>(
        "Permissions.Request", {{"permission", permission}},
        [permission] {
          // Only a missing entry becomes true: a file that holds false for a permission makes the
          // request end in a refusal.
          if (!Answers().Has(permission)) Keep(permission, true);
          return Answers().Get(permission).Get<bool>();
        },
        Services::Needs::Nothing);
  }
  // The file holds the enum's numbers, so a new order of TrackingAuthorization would change what
  // kept answers mean.
  TrackingAuthorization TrackingStatus() override { return static_cast<TrackingAuthorization>(Answers().Get("tracking").Number()); }
};
SERVICE(Permissions, LocalPermissions, "local")

}   // namespace
