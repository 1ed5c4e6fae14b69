/*
 * Stands in for the consent service with a form of its own and a file that keeps the answer.
 * UpdateConsentInformation has to come first: the status begins as Unknown, and the form opens
 * only when it is Required. The answer from the sheet then goes to the file, sets the status to
 * Obtained and ends the task that the game waits for.
 */
#include "engine/device/files.h"
#include "engine/ui/controls/toggle.h"
#include "services/consent/user_messaging_platform.h"
#include "services/screens/system_sheet.h"

// The form of a made-up consent service. Its three switches begin off; both of the large answers are alike.
class ConsentSheet : public Component {
  COMPONENT(ConsentSheet, Component)

 public:
  void OnNoneClicked() { Answer(false, false); }
  void OnAllClicked() { Answer(true, false); }
  void OnSaveClicked() { Answer(false, true); }
  Action<ValueMap> onAnswered;

 private:
  void Answer(bool all, bool chosen) {
    const ValueMap answers;
    // The key is the name of the switch's parent node, so renaming that node changes what is
    // stored. Accepting all or none ignores how the switches stand; only saving reads them.
    for (const Ref<Toggle>& choice : choices) answers.Set(choice->GetNode()->Parent()->Name(), all || (chosen && choice->IsOn()));
    LetSheetGo(GetNode());
    onAnswered(answers);
  }
  std::vector<Ref<Toggle>> choices;
};
DESCRIBE(ConsentSheet, FIELDS(choices) OPERATIONS(OnNoneClicked, OnAllClicked, OnSaveClicked))

namespace {

constexpr const char* kFile = "consent.json";   // in the data folder: the status, and what the player allows

// A player in Europe. A script's values for the update may name another "status".
class LocalUserMessagingPlatform : public UserMessagingPlatform {
  Task<> UpdateConsentInformation(const ConsentRequestParameters& parameters) override {
    return Answer("Consent.UpdateInformation", {{"europe", parameters.DebugGeographyEEA}}, [this](const ValueMap& values) {
      const ValueMap stored = Json::Parse(Files::Read(kFile).value_or("{}")).Get<ValueMap>();
      // A script's status goes before the stored one, and with neither it is "Required", so a
      // player without a file is asked. Text that names no status becomes Unknown, which opens no
      // form.
      const std::string text = values.Get("status").Get<std::string>(stored.Get("status").Get<std::string>("Required"));
      status = ParseEnum<::ConsentStatus>(text).value_or(::ConsentStatus::Unknown);
    });
  }

  Task<> LoadAndShowConsentFormIfRequired() override {
    // The lambdas below hold copies of it, so the task can still end long after this method has
    // returned, when the sheet is answered.
    const TaskSource<> source;
    ::Answer("Consent.LoadAndShowForm", {{"required", IsRequired()}}, [] {}).Then([=, this](const Task<>& loaded) {
      if (!loaded.Succeeded()) return source.Fail(loaded.Error(), loaded.Code());
      if (!IsRequired()) return source.Succeed({});
      const Action<ValueMap> keep = [=, this](const ValueMap& allowed) {
        status = ::ConsentStatus::Obtained;
        // A failed write is only logged. The answer still counts for this run, but the next update
        // won't find it in the file.
        if (!Files::Write(kFile, Json::Write(ValueMap{{"status", ToText(status)}, {"allowed", allowed}}))) Log::Error("the consent can't be kept");
        source.Succeed({});
      };
      // Nobody is there to press a button, so the consent counts as obtained with no answers in
      // it.
      if (!Services::IsAttended()) return keep({});
      OpenOverGame("System/ConsentForm")->Get<ConsentSheet>()->onAnswered = keep;
    });
    return source.GetTask();
  }

  bool IsRequired() const { return status == ::ConsentStatus::Required; }
  bool IsConsentFormAvailable() const override { return IsRequired(); }
  ::ConsentStatus ConsentStatus() const override { return status; }
  // The file has to go too, or the next update would bring the old status back.
  void Reset() override {
    Files::Delete(kFile);
    status = ::ConsentStatus::Unknown;
  }

  ::ConsentStatus status = ::ConsentStatus::Unknown;
};
SERVICE(UserMessagingPlatform, LocalUserMessagingPlatform, "local")

}   // namespace
