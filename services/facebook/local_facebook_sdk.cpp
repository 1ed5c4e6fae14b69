/*
 * Answers the game's Facebook calls on the device itself. A sign-in sheet asks who plays, and the
 * identity it gives is kept in `current`, from which both the access token and the profile query
 * are read; logging out empties it again. App events go no further than the record of calls.
 * Beside the class, a host for profile pictures is registered that serves the same picture file
 * whoever is asked for.
 */
#include "engine/device/http.h"
#include "engine/scene/assets.h"
#include "services/facebook/facebook_sdk.h"
#include "services/screens/sign_in_sheet.h"

namespace {

Static<bool> facebookInitialized{false};   // anew at each start of the app

class LocalFacebookSdk : public FacebookSdk {
  bool IsInitialized() const override { return facebookInitialized; }
  Task<> Init() override {
    return Answer<>(
        "Facebook.Init", {}, [] { facebookInitialized = true; }, Services::Needs::Nothing);
  }
  std::optional<FacebookAccessToken> CurrentAccessToken() const override {
    return current ? std::optional(FacebookAccessToken{current->userId, current->token}) : std::nullopt;
  }
  Task<FacebookAccessToken> LogInWithReadPermissions(const std::vector<std::string>&) override {
    const TaskSource<FacebookAccessToken> source;
    OnGameShown.Raise(false);
    AskWhoPlays("Facebook.LogIn", "facebook.com", "Facebook").Then([=, this](const Task<ProviderIdentity>& answer) {
      // The game comes back before the outcome is looked at, so the early returns for a cancelled
      // or failed sheet cannot leave it hidden.
      OnGameShown.Raise(true);
      if (answer.Cancelled()) return source.Cancel();
      if (!answer.Succeeded()) return source.Fail(answer.Error(), answer.Code());
      // This has to come before CurrentAccessToken() is dereferenced below, since that is empty as
      // long as `current` is.
      current = answer.Result();
      source.Succeed(*CurrentAccessToken());
    });
    return source.GetTask();
  }
  void LogOut() override {
    Services::Record("Facebook.LogOut", {});
    current.reset();
  }
  Task<ValueMap> Graph(const std::string& query) override {
    return Answer<ValueMap>("Facebook.Graph", {{"query", query}}, [this] {
      if (!current) throw std::runtime_error("An active access token must be used.");
      return ValueMap{{"id", current->userId}, {"name", current->name}, {"email", current->email}};
    });
  }
  std::optional<ProviderIdentity> current;
  void ActivateApp() override { Services::Record("Facebook.ActivateApp", {}); }
  void LogAppEvent(const std::string& name, std::optional<float> valueToSum, const ValueMap& parameters) override {
    // valueToSum goes into a copy, so the caller's own map stays as he gave it; a null map is
    // replaced by an empty one.
    ValueMap recorded = parameters ? parameters.Copy() : ValueMap();
    if (valueToSum) recorded.Set("valueToSum", *valueToSum);
    Services::Record("Facebook.LogAppEvent " + name, recorded);
  }
};
SERVICE(FacebookSdk, LocalFacebookSdk, "local")

// Everybody's picture there: /ID/picture?width=W&height=H
HttpAnswer TellPicture(const HttpMessage&) {
  if (!Device::IsConnected()) return {.error = "offline"};
  const auto picture = Assets::ReadFile("pictures/system-photo", {".svg"});
  // A missing picture file gives 404 with an empty body, while being offline gives an error and no
  // answer from the host at all.
  return {.status = picture ? 200 : 404, .body = picture.value_or("")};
}
const HttpHost graph("graph.quinberry.local", &TellPicture);

}   // namespace
