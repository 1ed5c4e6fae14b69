/*
 * Turns what a provider answers into a Firebase credential and hands it to LoginManager for
 * signing in or linking. Authenticate takes the data it was given or asks the provider, and the
 * subclass's GetCredential shapes it into a map. That map serves twice: its "credential" goes to
 * Firebase, and its tokens go to SaveInfo once Firebase has accepted them. LoadInfo returns the
 * tokens under the same keys, so that GetCredential can read them at a later sign-in.
 */
#include "game/online/sign_in/login_providers.h"

#include "engine/device/secrets.h"
#include "engine/device/store.h"
#include "game/online/sign_in/apple_manager.h"
#include "game/online/sign_in/facebook_manager.h"
#include "game/online/sign_in/game_center_manager.h"
#include "game/online/sign_in/google_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/social_settings.h"
#include "game/online/utils.h"
#include "services/firebase_auth/firebase_auth_sdk.h"

using SocialServices::Logger;
using Credential = FirebaseAuthSdk::Credential;

namespace {

// A null map counts as failure, so callers needn't test for it first.
bool Succeeded(const ValueMap& data) { return data && data.Get("success").Get<bool>(); }
std::string Stored(const std::string& key) { return SignInConst::PLAYER_PREFS_PREFIX + key; }
ValueMap Missing(const char* manager) {
  Logger::Log(Format("Please add {0}", manager));
  return {{"success", false}};
}
// `own` brings the tokens under the names in SAVE_INFO_KEYS, which lets SaveInfo pick them out
// later.
ValueMap Granted(const char* provider, const std::string& token, ValueMap own) {
  own.Set("success", true);
  own.Set("credential", Credential{provider, token});
  return own;
}

}   // namespace

void PlainLogin::SignIn(const ValueMap& authData, Action<>, Action<>) {
  // Saves just the type. LastLoginInfo adds the user id itself, and neither action is called.
  if (Succeeded(authData)) LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(type)}};
}

// ---------------------------------------------------------------- what all providers do

void ProviderLogin::Authenticate(const ValueMap& authData, const std::string& failure, Action<> onFail,
                                 std::function<void(ValueMap credential)> proceed) {
  // Copies the type rather than capturing `this`, because the answer may come after this object is
  // gone. The provider is looked up again when it is needed.
  const auto go = [=, type = type](const ValueMap& answer) {
    if (Succeeded(answer)) return proceed(static_cast<ILoginProvider&>(*Utils::GetLoginProvider(type)).GetCredential(answer.Get("data")));
    Logger::LogError(failure);
    if (onFail) onFail();
  };
  // Data the caller already has spares asking the player again. Game Center is asked in either
  // case.
  if (authData && type != SignInType::GameCenter) return go(authData);
  AuthToProvider(go);
}

void ProviderLogin::SignIn(const ValueMap& authData, Action<>, Action<> onFail) {
  Authenticate(authData, "SignInWith" + ToText(type) + " encountered an error", std::move(onFail), [type = type](ValueMap credential) {
    // The inner action runs after Firebase has accepted the credential.
    LoginManager::SignInWithOtherProvider(type, credential.Get("credential").Get<Credential>(), [=] {
      // The map is copied so that adding "signInType" leaves the credential's own map as it was.
      ValueMap info = credential.Copy();
      info.Set("signInType", static_cast<int>(type));
      LoginManager::LastLoginInfo = info;
    });
  });
}

// Unlike SignIn, it records nothing in LastLoginInfo, so the next start repeats the earlier way of
// signing in.
void ProviderLogin::LinkProvider(const ValueMap& authData, Action<>, Action<> onFail) {
  Authenticate(authData, "LinkTo" + ToText(type) + " encountered an error", std::move(onFail),
               [type = type](ValueMap credential) { LoginManager::StartLinkToProvider(type, credential.Get("credential").Get<Credential>()); });
}

ValueMap ProviderLogin::LoadInfo() {
  ValueMap info;
  for (const std::string& key : SAVE_INFO_KEYS) {
    // "GoogleIdToken" is kept under "SocialServices_GoogleIdToken", but returned without the
    // prefix.
    const std::string name = Stored(key);
    if (Store::Has(name)) {   // an earlier version kept it in the clear
      info.Set(key, Store::GetText(name));
      // The plain copy goes only once the protected one is written. If that fails, the token stays
      // readable and the move is tried at the next load.
      if (Secrets::Set(name, Store::GetText(name))) Store::Delete(name);
    } else if (const auto secret = Secrets::Get(name)) {
      info.Set(key, *secret);
    }
  }
  return info;
}

void ProviderLogin::SaveInfo(const ValueMap& info) {
  for (const std::string& key : SAVE_INFO_KEYS) {
    // A key missing from the map keeps its stored value.
    if (!info.Has(key)) continue;
    if (!Secrets::Set(Stored(key), info.Get(key).Text())) Logger::LogError("The sign-in can't be remembered");
    // Deleted even if the protected write failed, because LoadInfo looks here first and would
    // return an outdated token.
    Store::Delete(Stored(key));
  }
}

// Clears both places, since LoadInfo reads from either.
void ProviderLogin::DeleteInfo() {
  for (const std::string& key : SAVE_INFO_KEYS) {
    if (!Secrets::Delete(Stored(key))) Logger::LogError("The sign-in can't be forgotten");
    Store::Delete(Stored(key));
  }
}

// ---------------------------------------------------------------- each of them

void FacebookLogin::AuthToProvider(Action<ValueMap> callback) {
  const auto manager = FacebookManager::I();
  if (!manager) return callback(Missing("FacebookManager"));
  manager->LogIn([callback](std::optional<FacebookAccessToken> token) {
    callback(token ? ValueMap{{"success", true}, {"data", *token}} : ValueMap{{"success", false}});
  });
}
ValueMap FacebookLogin::GetCredential(const Value& data) {
  FacebookAccessToken token = data.Get<FacebookAccessToken>();
  // Data that isn't the manager's token object is taken as the bare token text, and the user id
  // then stays at its default.
  if (!data.Is<FacebookAccessToken>()) token.TokenString = data.Text();
  return Granted("facebook.com", token.TokenString,
                 {{"userId", token.UserId}, {"accessToken", token.TokenString}, {ACCESS_TOKEN_KEY, token.TokenString}});
}

void GoogleLogin::AuthToProvider(Action<ValueMap> callback) {
  const auto manager = GoogleManager::I();
  if (!manager) return callback(Missing("GoogleManager"));
  manager->SignIn([callback](std::optional<GoogleCredential> credential) {
    callback(credential ? ValueMap{{"success", true}, {"data", *credential}} : ValueMap{{"success", false}});
  });
}
ValueMap GoogleLogin::GetCredential(const Value& data) {
  GoogleCredential credential = data.Get<GoogleCredential>();
  // Remembered tokens arrive as a map instead of the manager's struct. The order must follow the
  // struct's fields: IdToken, then AccessToken.
  if (!data.Is<GoogleCredential>()) credential = {data[ID_TOKEN_KEY].Text(), data[ACCESS_TOKEN_KEY].Text()};
  // Firebase gets the id token; the access token only travels along to be saved.
  return Granted("google.com", credential.IdToken, {{ID_TOKEN_KEY, credential.IdToken}, {ACCESS_TOKEN_KEY, credential.AccessToken}});
}

void AppleLogin::AuthToProvider(Action<ValueMap> callback) {
  const auto manager = AppleManager::I();
  if (!manager) return callback(Missing("AppleManager"));
  manager->SignIn([callback](std::optional<AppleCredential> credential) {
    callback(credential ? ValueMap{{"success", true}, {"data", *credential}} : ValueMap{{"success", false}});
  });
}
ValueMap AppleLogin::GetCredential(const Value& data) {
  AppleCredential credential = data.Get<AppleCredential>();
  // "userId" isn't among the saved keys, so a map from LoadInfo brings just the id token and the
  // nonce.
  if (!data.Is<AppleCredential>()) credential = {data["userId"].Text(), data[ID_TOKEN_KEY].Text(), data[RAW_NONCE_KEY].Text()};
  return Granted("apple.com", credential.IdToken,
                 {{"userId", credential.UserId}, {ID_TOKEN_KEY, credential.IdToken}, {RAW_NONCE_KEY, credential.RawNonce}});
}

void GameCenterLogin::AuthToProvider(Action<ValueMap> callback) {
  // Reports failure either way; a missing manager is also logged.
  callback(GameCenterManager::I() ? ValueMap{{"success", false}} : Missing("GameCenterManager"));
}
