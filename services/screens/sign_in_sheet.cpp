/*
 * Plays the part of a sign-in provider. An attended player gets a sheet with three buttons, while
 * unattended or scripted calls are answered without one. Both ways end in Grant, which makes up
 * the identity and has the local backend issue the token for it. On the attended way a TaskSource
 * carries the pressed button back to the waiting caller as success, failure or cancellation.
 */
#include "services/screens/sign_in_sheet.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "services/backend/backend.h"
#include "services/screens/system_sheet.h"

namespace {

// Takes each fact from the script's values if they name it, else the made-up one. The attended way
// passes no values at all. The token is issued last, from the finished facts, so a scripted userId
// or email is in it too.
ProviderIdentity Grant(const std::string& providerId, const ValueMap& values) {
  const auto fact = [&](const char* name, const char* otherwise) {
    return values ? values.Get(name).Get<std::string>(otherwise) : std::string(otherwise);
  };
  ProviderIdentity who{fact("userId", "100200300"), fact("name", "Lina Sommerfeld"), fact("email", "lina@example.com")};
  who.token = Service<Backend>().Issue({providerId, who.userId, who.email}, TimeSpan::FromDays(60));
  return who;
}

void Show(const std::string& providerName, std::function<void(const std::string& button)> answer) {
  const Ref<Node> sheet = OpenOverGame("System/SignInSheet", "Sheet/Cancel");
  sheet->SetName("SignInSheet");
  sheet->Find("Sheet/Provider")->Get<Text>()->SetText("with your " + providerName + " account");
  sheet->Find("Sheet/Face/Letter")->Get<Text>()->SetText(providerName.substr(0, 1));
  const Ref<Node> panel = sheet->Find("Sheet");   // the game may stand still meanwhile, and its clips with it
  const Vec2 rest = panel->AnchoredPosition();
  // Starts one panel height below its resting place: with a height of 600 and a rest at y = 0, it
  // slides from -600 up to 0.
  panel->SetAnchoredPosition(rest - Vec2(0, panel->Size().y));
  tween::MoveAnchored(panel, rest, 0.4f).Unscaled().Ease(Ease::OutCubic);
  const Ref<Graphic> veil = sheet->Find("Veil")->Get<Graphic>();
  // Read before it is set to 0, as it is the value to fade back to.
  const float dark = veil->Alpha();
  veil->SetAlpha(0);
  tween::Fade(veil, dark, 0.3f).Unscaled();
  for (const std::string button : {"Accept", "Cancel", "Fail"})
    sheet->Find("Sheet/" + button)->Get<Button>()->onClick.Add([=] {
      // Lets only the first answer through, so the task behind it is settled once.
      if (!LetSheetGo(sheet)) return;
      answer(button);
    });
}

}   // namespace

Task<ProviderIdentity> AskWhoPlays(const std::string& call, const std::string& providerId, const std::string& providerName) {
  // A script wins even when somebody is attending, and then no sheet opens.
  if (!Services::IsAttended() || Services::IsScripted(call))
    return Answer<ProviderIdentity>(call, {}, [=](const ValueMap& values) { return Grant(providerId, values); });
  Services::Record(call, {});
  const TaskSource<ProviderIdentity> source;
  // Even with no delay the work waits for a later frame, so the caller holds its task before it
  // can fail. The connection is checked at that time, not at the call.
  Services::Later(0, [=] {
    if (!Device::IsConnected()) return source.Fail("offline");
    Show(providerName, [=](const std::string& button) {
      if (button == "Cancel") return source.Cancel();
      if (button == "Fail") return source.Fail("The provider can't be reached.");
      source.Succeed(Grant(providerId, nullptr));
    });
  });
  return source.GetTask();
}
