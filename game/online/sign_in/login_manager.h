#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"
#include "services/firebase_auth/firebase_auth_sdk.h"

// Signing in. Every outcome comes through SocialListener.
class LoginManager {
 public:
  using Credential = FirebaseAuthSdk::Credential;

  // The last sign-in, so that the next start can repeat it silently: {"signInType": its number, "firebaseUserId": ...} and the
  // provider's tokens; none when there is none. It reads and writes the player's store and, for the tokens, the protected one.
  struct LastLogin {
    operator ValueMap() const;
    ValueMap operator*() const { return *this; }
    const LastLogin& operator=(const ValueMap& info) const;
  };
  static constexpr LastLogin LastLoginInfo{};

  inline static Static<Shared<FirebaseUser>> CurrentUser;   // none while nobody is signed in
  inline static Static<bool> IsLoggingIn{false};
  static bool IsLoggedIn() { return static_cast<bool>(*CurrentUser); }
  static std::string UserId() { return IsLoggedIn() ? (*CurrentUser)->UserId : ""; }
  static Map<std::string, std::string> ProviderEmails();   // by provider

  // `authData` may hold "success", "data" (a credential that the caller has already) and "guestId".
  static void SignIn(SignInType type, const ValueMap& authData = nullptr);
  static void SignOut();
  static void LinkToProvider(SignInType type, const ValueMap& authData = nullptr);
  static void UnlinkProvider(SignInType type);
  static bool IsLinkedToProvider(SignInType type);
  static void NoteLink(SignInType type);                                           // in the player's document, by which others find his account
  static void AuthToProvider(SignInType type, const Action<ValueMap>& callback);   // {"success": ..., "data": ...}
  static void GetIdToken(const Action<std::string>& callback);                     // "" when there is none

  // For the providers, once they have a credential.
  static void SignInWithOtherProvider(SignInType type, const Credential& credential, Action<> record);
  static void StartLinkToProvider(SignInType type, const Credential& credential);

 private:
  static void SignInAsGuest(const ValueMap& authData);
  static void Await(const Task<FirebaseUser>& task, const std::string& name, SignInType type, Action<> record);
  static void OnSignedIn(SignInType type);
  static void OnUnlinked(SignInType type);
  static bool CheckToAddMoreFields(const ValueMap& fields);
  static void End(bool success);
};
