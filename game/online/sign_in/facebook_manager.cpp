/*
 * Wraps the Facebook SDK: starts it with the scene, signs in and out, and fetches the profile and
 * pictures. Login results go to the caller's callback or else to a signal in FacebookListener,
 * while profile answers always go to a signal. accessToken keeps the token of the last login and
 * is dropped at logout. Picture requests wait in a list per player id until the one download for
 * that id ends.
 */
#include "game/online/sign_in/facebook_manager.h"

#include "engine/device/http.h"
#include "engine/time/time.h"
#include "game/online/social_settings.h"

DESCRIBE(FacebookManager)

using SocialServices::Logger;

namespace {
constexpr const char* kGraph = "https://graph.quinberry.local/";
}

void FacebookManager::OnCreate() {
  auto& sdk = Service<FacebookSdk>();
  sdk.OnGameShown.Add(Action<bool>([](bool isShown) { Time::SetScale(isShown ? 1 : 0); }).With(this));
  // The SDK may already be initialized; then it is only activated.
  if (sdk.IsInitialized()) return sdk.ActivateApp();
  sdk.Init().Then(this, [](const Task<>& started) {
    if (started.Succeeded()) return Service<FacebookSdk>().ActivateApp();
    Logger::Log("Failed to Initialize the Facebook SDK");
  });
}

// Facebook's window stops the time. Whoever is back in the game sees it, whether or not that window has said that it is gone.
void FacebookManager::OnPause(bool isPaused) {
  if (!isPaused) Time::SetScale(1);
}

void FacebookManager::Deliver(const Action<std::optional<FacebookAccessToken>>& callback, std::optional<FacebookAccessToken> token) {
  // It is one or the other: with a callback the OnLoggedIn signal stays silent.
  if (callback) return callback(token);
  FacebookListener::OnLoggedIn->Raise(token.has_value(), token);
}

void FacebookManager::LogIn(Action<std::optional<FacebookAccessToken>> callback) {
  auto& sdk = Service<FacebookSdk>();
  // A token the SDK already has is taken over: no new login is requested, and the callback runs
  // before LogIn returns.
  if (const auto current = sdk.CurrentAccessToken()) {
    accessToken = current;
    return Deliver(callback, current);
  }
  sdk.LogInWithReadPermissions({"public_profile", "email"}).Then(this, [=, this](const Task<FacebookAccessToken>& login) {
    if (login.Succeeded()) {
      Logger::Log("FB: Logged In");
      accessToken = login.Result();
      return Deliver(callback, accessToken);
    }
    Logger::Log(login.Cancelled() ? "FB: User cancel" : "FB: error");
    // A cancel is told twice: by this signal, then as an empty token like any other failure.
    if (login.Cancelled()) FacebookListener::OnLoggedInCancel->Raise();
    Deliver(callback, {});
  });
}

void FacebookManager::LogOut() {
  Service<FacebookSdk>().LogOut();
  // Cleared before the signal, so listeners find no token here.
  accessToken.reset();
  FacebookListener::OnLoggedOut->Raise();
}

void FacebookManager::FetchUserProfile(const std::vector<std::string>& fields) {
  // Without a token the failure is raised at once and no request goes out.
  if (!Service<FacebookSdk>().CurrentAccessToken()) return FacebookListener::OnFetchUserProfile->Raise(false, nullptr);
  const std::string wanted = fields.empty() ? "id,name" : Join(fields, ",");
  Service<FacebookSdk>().Graph("/me?fields=" + wanted).Then(this, [](const Task<ValueMap>& answer) {
    if (!answer.Succeeded()) Logger::Log(answer.Error());
    FacebookListener::OnFetchUserProfile->Raise(answer.Succeeded(), answer.Succeeded() ? answer.Result() : ValueMap(nullptr));
  });
}

void FacebookManager::FetchAvatar(const std::string& id, AvatarCallback callback, int width, int height) {
  if (id.empty()) return callback(false, id, nullptr);
  auto& waiting = _fetchingAvatarCallbacks[id];
  waiting.push_back(std::move(callback));
  // A longer list means that a download is under way, so this caller just waits for it. The width
  // and height of the first caller decide the picture for all of them.
  if (waiting.size() > 1) return;
  const HttpRequest request = HttpRequest::Get(kGraph + PercentEncode(id) + Format("/picture?width={0}&height={1}", width, height));
  request.Then(Action<const HttpAnswer&>([=, this](const HttpAnswer& answer) {
                 OnAvatarPhotoCallback(id, answer.Succeeded() ? Sprite::FromBytes("facebook/" + id, answer.body) : nullptr);
               }).With(this));
}

void FacebookManager::OnAvatarPhotoCallback(const std::string& id, Shared<Sprite> picture) {
  // The list leaves the map before the callbacks run, so one that asks for the same id again
  // starts a new download. Failures must come through here too, or the list would stay and later
  // callers would wait in vain.
  const auto waiting = _fetchingAvatarCallbacks.extract(id);
  if (waiting.empty()) return;
  for (const AvatarCallback& callback : waiting.mapped())
    Guard(callback.Owner(), "a picture's callback", [&] { callback(static_cast<bool>(picture), id, picture); });
}
